/*
 * Holds the runner and takes it away at a reset, after which scripts are ignored.
 */
#include "engine/device/page_scripts.h"

#include "engine/base/reset.h"

std::function<void(const std::string&)> PageScripts::runner;
static const ResetStep reset([] { PageScripts::runner = nullptr; });
