#pragma once
#include <memory>
#include <string>

#include <google/protobuf/message.h>

// Converts a message to JSON text for the log, with the fields that are set. Replaces session keys, tokens, passwords and
// receipts by "***".
std::string toTable(const google::protobuf::Message& message);

// Returns an empty message of a type such as "LoginInfo", or null if there is no such type.
std::unique_ptr<google::protobuf::Message> NewMessage(const std::string& type);

// Returns the set that declares a message type; 1 is the base set (see common.proto).
int MessageSet(const google::protobuf::Descriptor& type);
