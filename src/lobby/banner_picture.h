#pragma once
#include "engine/base/ref.h"
#include "engine/base/text.h"

class Object;
class UITexture;
struct BannerInfo;

// Shows what a banner's record names.
namespace banner {
Text keyOf(const BannerInfo& banner);  // tells it from other banners
// As an object below the parent, which is the result, or else in the texture. `old` is the object that this has given
// for the last banner. What shows the same banner already stays as it is.
Ref<Object> show(const BannerInfo& banner, const Ref<Object>& parent, const Ref<Object>& old,
                 const Ref<UITexture>& texture);
void showPicture(const BannerInfo& banner, const Ref<UITexture>& texture);
}  // namespace banner
