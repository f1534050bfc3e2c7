#include "net/local_data_cache_object.h"

#include "core/local_file_handler.h"
#include "engine/device/device.h"
#include "engine/records/json.h"
#include "net/client_data.h"

DEFINE_RECORD(LocalDataCacheObject)

void ClientData::UpdateLocalDataCache(const Text& UID, const Text& pID, Text deviceID) {
    if (!myLocalDataCache) myLocalDataCache = New<LocalDataCacheObject>();
    myLocalDataCache->deviceID = deviceID.empty() ? Text(device().id) : std::move(deviceID);
    myLocalDataCache->publicID = pID;
    myLocalDataCache->seqID = UID;
    LocalFileHandler::instance->Save(json::write(myLocalDataCache), LOCAL_CACHE_FILE_NAME_USER_DATA, true);
}
