#include "startup/title_mode.h"

#include "engine/base/reset.h"

bool TitleMode::transferAccountBySDK = false;
static const ResetStep reset([] { TitleMode::transferAccountBySDK = false; });
