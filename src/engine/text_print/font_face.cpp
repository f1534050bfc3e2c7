/*
 * Opens a font face on first use and answers for its glyphs. glyph and advance both go through
 * handle, so a file that cannot be read gives 0 for both.
 */
#include "engine/text_print/font_face.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H

#include "engine/base/log.h"
#include "engine/text_print/free_type.h"

FT_Face FontFace::handle() {
    if (opened_) return face_;
    // Set before the attempt, so a broken file is tried and logged once.
    opened_ = true;
    if (FT_New_Face(freeType(), file_.c_str(), index_, &face_) != 0) {
        face_ = nullptr;
        logError("cannot read the font \"" + file_ + "\"; its characters are not shown");
    }
    return face_;
}

unsigned FontFace::glyph(char32_t character) { return handle() ? FT_Get_Char_Index(face_, character) : 0; }

float FontFace::advance(unsigned glyph) {
    FT_Fixed units = 0;
    if (!handle()) return 0;
    if (!FT_IS_SCALABLE(face_)) {  // it has pictures of a single size
        if (FT_Select_Size(face_, 0) != 0 || FT_Load_Glyph(face_, glyph, FT_LOAD_COLOR) != 0) return 0;
        // The advance comes in 64ths of a pixel: 6400 at 80 pixels an em is 100 / 80 = 1.25.
        return float(face_->glyph->advance.x) / 64 / float(face_->size->metrics.y_ppem);
    }
    if (FT_Get_Advance(face_, glyph, FT_LOAD_NO_SCALE, &units) != 0) return 0;
    return float(units) / float(face_->units_per_EM);
}
