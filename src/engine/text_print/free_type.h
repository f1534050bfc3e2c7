#pragma once

struct FT_LibraryRec_;

// The font library, which lives until the end of the program.
FT_LibraryRec_* freeType();
