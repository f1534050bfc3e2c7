#pragma once

// Whether a row shows in lists whatever else holds.
enum class DisplayRule : int { DEFAULT = 0, FORCE_ENABLE = 1, FORCE_DISABLE = 2 };
