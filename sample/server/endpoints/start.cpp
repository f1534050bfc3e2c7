#include "engine/crypto/hash.h"
#include "engine/files/files.h"
#include "engine/text/characters.h"
#include "engine/text/number.h"
#include "sample/server/campaigns.h"
#include "sample/server/missions.h"
#include "sample/server/typed.h"

// What a client asks before and while it logs in.

static const Endpoint clientInfo("GetClientInfo", Endpoint::For::Anyone, [](Call& call) {
    call.reply.set("CDNDomain", call.host);
    call.reply.set("fileurl", "http://[cdn]/");
    call.reply.set("cdnurl", "http://[cdn]/");
    call.reply.set("game_server_version", call.server.clientVersion());
    call.reply.set("storeURL_Velnor", "http://" + call.host + "/store");
    call.reply.set("isAdult", 0);
});

static const Endpoint clientDataMD5("GetClientDataMD5", Endpoint::For::Anyone, [](Call& call) {
    call.plainReply = md5(files::tryRead(call.server.options.content + "/table/clientData.zip"));
});

static const Endpoint login("Login", Endpoint::For::Anyone, [](Call& call) {
    const JsonValue identity = call.param.get("userCache");
    call.player = call.server.findPlayer(identity["seqID"].text());
    if (!call.player) call.player = &call.server.join(identity["deviceID"].text());
    call.reply.set("userDataCache", call.player->identity());
    call.reply.set("avatarData", call.player->data.get("userdata"));
    call.player->profile().set("updatedAt", call.server.nowText());
    missions::greet(call);
    campaigns::turnSeasons(call);
});

static const Endpoint failedLogin("SDKFailedWarning", Endpoint::For::Anyone,
                                  [](Call& call) { call.reply.set("case_number", "W-1024"); });

static const Endpoint createAvatar("CreateAvatar", [](Call& call) {
    if (isBlank(call.text("name"))) return call.refuse(-110, "A name is needed.");
    if (isTooLong(call, "1_avatar_nameSize", call.text("name"))) return;
    const auto userdata = objectOf(call.player->data.get("userdata"));
    userdata.set("name", call.text("name"));
    for (const char* part : {"birthMonth", "birthDay", "gender", "hairID", "faceID"})
        userdata.set(part, call.param.get("avatar")[part]);
    call.reply.set("userDataCache", call.player->identity());
    call.reply.set("avatarData", userdata);
});

static const Endpoint checkCaptcha("CheckCaptcha", Endpoint::For::Anyone, [](Call& call) {
    const Text token = call.server.solveCaptcha(numberOr(call.text("captcha"), 1e9));
    call.reply.set("state", token == nullptr ? 2 : token == "0" ? 0 : 1);
    call.reply.set("token", token);
});

// --- Taking an account to another device

static const Endpoint getTransferID("GetTransferID", [](Call& call) {
    call.player->data.set("transferID", "WISP" + call.player->id);
    for (const char* old : {"transferPassword", "transferredTo"}) call.player->data.remove(old);
    call.reply.set("transferID", call.player->data.get("transferID"));
});

static const Endpoint setTransferPassword("SetTransferPassword", [](Call& call) {
    if (call.player->data.get("transferID").text() != call.text("transferID"))
        return call.refuse(-1, "Nobody knows this transfer code.");
    call.player->data.set("transferPassword", call.text("password"));
});

// A code serves one device, but as often as it asks: the reply may have been lost.
static const Endpoint useTransferID("UseTransferID", Endpoint::For::Anyone, [](Call& call) {
    Player* const player = call.server.findPlayerByTransfer(call.text("transferID"));
    const Text device = call.text("deviceID"), served = player ? player->data.get("transferredTo").text() : Text();
    if (!player || player->data.get("transferPassword").text() != call.text("password") ||
        (!served.empty() && served != device))
        return call.refuse(-1, "Nobody knows this transfer code.");
    for (const char* key : {"deviceID", "transferredTo"}) player->data.set(key, device);
    call.reply.set("seqID", player->id);
    call.reply.set("publicID", player->publicID());
});
