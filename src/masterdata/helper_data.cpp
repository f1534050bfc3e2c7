/*
 * Serves help pages by flag, or by flag and index, from one loaded table. Texts are resolved
 * through LanguageLoader on each call, while a page's banner is created once and kept.
 */
#include "masterdata/helper_data.h"

#include "core/language_loader.h"
#include "masterdata/banner_info.h"

DEFINE_RECORD(HelperData::Information)

HelperData* HelperData::GetInstance() { return instanceOf<HelperData>(); }
void HelperData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<HelperData::Information>> HelperData::GetDataInfos(std::string_view flag) const { return byFlag.all(flag); }

Shared<HelperData::Information> HelperData::GetDataInfo(std::string_view flag, int index) const {
    auto found = byPage.find(flag, index);
    if (!found) logWarning(format("Missing Helper Information: {0}_{1}", flag, index));
    return found;
}

std::string HelperData::Information::GetCaption() const { return LanguageLoader::GetInstance()->GetCaption(caption); }
std::string HelperData::Information::GetContent() const { return LanguageLoader::GetInstance()->GetCaption(content); }

Shared<BannerInfo> HelperData::Information::GetBanner() const {
    // Built on the first request and shared by later callers, so changing bannerBundle or
    // bannerAsset afterwards has no effect on it.
    if (!banner) banner = New<BannerInfo>(bannerBundle, bannerAsset, true, "");
    return banner;
}
