#include "net/api_data.h"

#include "net/server_util.h"

DEFINE_RECORD(APIData::Response)

void APIData::Response::timeTicks(int64_t milliseconds) {
    if (milliseconds > 0) ServerUtil::SetServerTime(milliseconds);
}
