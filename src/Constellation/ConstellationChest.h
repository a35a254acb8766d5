#pragma once
#include <google/protobuf/repeated_field.h>

namespace protocol {
class StarEquip;
}

// What came out of a constellation chest: equal ones together.
void Util_StarAwardBoxGettedShow(const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations);
