#pragma once
#include <memory>
#include <string>

#include <google/protobuf/message.h>

// Returns a message as JSON text that can be logged. It has only the fields that are set, and "***" in place of secrets such
// as tokens, passwords and receipts.
std::string toTable(const google::protobuf::Message& message);

// Returns an empty message of a type such as "LoginInfo", or null if there is no such type.
std::unique_ptr<google::protobuf::Message> NewMessage(const std::string& type);

// Returns the number of the set that a message type belongs to (see common.proto).
int MessageSet(const google::protobuf::Descriptor& type);
