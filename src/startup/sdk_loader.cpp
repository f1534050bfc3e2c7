/*
 * Gives UIPopUp_ its message box and only then starts the sign-in through the platform's bridge,
 * so that the box is in place if it fails.
 */
#include "startup/sdk_loader.h"

#include "engine/base/log.h"
#include "startup/velnor_sdk_bridge.h"

DEFINE_COMPONENT(SDKLoader)

void SDKLoader::onCreated() {
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
    logInfo("SDKLoader Start Loading");
    StartSDKInitProcess();
}

void SDKLoader::StartSDKInitProcess() {
    logInfo("SDKLoader StartSDKInitProcess");
    logInfo("SDKLoader StartSDKInitProcess Is VELNOR");
    VelnorSDK_Bridge::Instance()->InitUserInfo();
    logInfo("SDKLoader StartSDKInitProcess END");
}
