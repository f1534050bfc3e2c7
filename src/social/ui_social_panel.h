#pragma once
#include <string_view>

// The lists of other players; the server knows them by these names.
enum class SocialListType : int { none, chatglobal, mylist, applylist, confirmlist, recommandlist, searchlist };

class UISocialPanel {
public:
    // In any case of letters; none for what is no list.
    static SocialListType ParseSocialType(std::string_view type);
};
