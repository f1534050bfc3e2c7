#pragma once
#include "engine/records/json_value.h"

// The wrapping of requests and replies between the client and the server.
namespace envelope {

using Object = JsonValue::Object;

// None when it cannot be deciphered. An empty session key stands for a request without a session.
Object open(const Text& param, const std::string& sessionKey);
std::string wrap(const std::string& reply, const std::string& sessionKey);
// Replies that give out a session or answer a captcha have a cipher of their own.
std::string wrapSession(const Object& reply);
std::string wrapSession(const std::string& reply);
std::string maintenance(const std::string& message);
std::string error(const std::string& text);

}  // namespace envelope
