#pragma once
#include "engine/base/map.h"

// One text in several languages, by language tag.
using Texts = Map<Text, Text>;
