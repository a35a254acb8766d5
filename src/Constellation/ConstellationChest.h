#pragma once
#include <google/protobuf/repeated_field.h>

namespace protocol {
class StarEquip;
}

// Shows the constellations from an opened chest. Equal ones share a cell that shows how many there are.
void Util_StarAwardBoxGettedShow(const google::protobuf::RepeatedPtrField<protocol::StarEquip>& constellations);
