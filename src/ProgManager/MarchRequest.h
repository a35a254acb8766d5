#pragma once

struct SendPage;
namespace protocol {
class MarchReqInfo;
}

// Return the request for a march, without troops and heroes.
protocol::MarchReqInfo MarchRequest_Of(const SendPage& page);
protocol::MarchReqInfo MarchRequest_To(int x, int y, int subType);  // an occupation of that tile from the player's city
