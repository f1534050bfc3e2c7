#include "sample/server/envelope.h"

#include "core/de_encode.h"
#include "engine/crypto/aes.h"
#include "engine/crypto/base64.h"
#include "engine/records/json.h"

namespace envelope {

namespace {
std::string result(std::string_view text) { return json::write(Object{{"result", Text(text)}}); }
Object body(std::string_view reply) { return {{"output", toBase64(reply)}}; }
}  // namespace

Object open(const Text& param, const std::string& sessionKey) {
    try {
        const std::string text = sessionKey.empty() ? aesDecrypt(fromBase64(param), Keys::requestKey, Keys::requestIV)
                                                    : DeEncode::DecryptFast(param, sessionKey);
        return json::read<Object>(text);
    } catch (const std::exception&) {
        return nullptr;
    }
}

std::string wrap(const std::string& reply, const std::string& sessionKey) {
    const std::string text = json::write(body(reply));
    return result(sessionKey.empty() ? toBase64(text) : DeEncode::EncryptFast(text, sessionKey));
}

std::string wrapSession(const Object& reply) {
    return result(toBase64(aesEncrypt(json::write(reply), Keys::requestKey, Keys::requestIV)));
}

std::string wrapSession(const std::string& reply) { return wrapSession(body(reply)); }

std::string maintenance(const std::string& message) {
    return error(toBase64(json::write(body(json::write(Object{{"errorCode", -3}, {"result", message}})))));
}

std::string error(const std::string& text) { return json::write(Object{{"error", text}}); }

}  // namespace envelope
