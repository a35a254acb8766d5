#pragma once
#include <memory>
#include <string>

#include <google/protobuf/message.h>

// A message as JSON text, for the log: an entry for each field that is set, under the field's own name. Session keys,
// tokens, passwords and receipts read "***".
std::string toTable(const google::protobuf::Message& message);

// An empty message of the type that bears the name ("LoginInfo"); none when the protocol has no such type.
std::unique_ptr<google::protobuf::Message> NewMessage(const std::string& type);

// The set that declares a type: 1 is the base set.
int MessageSet(const google::protobuf::Descriptor& type);
