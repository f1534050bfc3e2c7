/*
 * Installs a log handler that drops whatever it is given.
 */
#include "core/disable_engine_log.h"

#include "engine/base/log.h"

DEFINE_COMPONENT(DisableEngineLog)

void DisableEngineLog::onCreated() { setLogHandler(OverwriteDebugHandler()); }
