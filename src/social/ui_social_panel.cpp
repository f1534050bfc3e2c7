/*
 * Turns a list's name into its enum value.
 */
#include "social/ui_social_panel.h"

#include "engine/text/enum_names.h"
#include "engine/text/text_tools.h"

SocialListType UISocialPanel::ParseSocialType(std::string_view type) {
    // 0 is none.
    int64_t value = 0;
    enumNames<SocialListType>().parse(lowerCase(type), value);
    return SocialListType(value);
}
