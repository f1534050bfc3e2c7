#pragma once
#include "engine/base/list.h"
#include "engine/base/shared.h"

class BaseUITable;
struct Stuff;

// Shows gifts side by side, a UITemplateCard for each.
void showGifts(BaseUITable& table, const List<Shared<Stuff>>& gifts);
