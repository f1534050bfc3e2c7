#include "core/system_sfx.h"

#include "engine/base/instance.h"

SystemSFX* SystemSFX::GetInstance() { return instanceOf<SystemSFX>(); }
