#pragma once
#include <string>

#include "engine/base/map.h"
#include "engine/scene/object.h"

// Loads the dialogs that a scene does not hold itself. Without names they are those that the configuration has under
// the key with "_uiBundle" and "_uiAsset".
struct DialogPage {
    std::string bundle, asset;

    DialogPage(std::string_view configKey, std::string_view uiBundle = "", std::string_view uiAsset = "");
    std::string key() const { return bundle + "_" + asset; }

    // A hidden copy below the root; none without a root or when nothing loads.
    template <class T>
    Ref<T> make(const Ref<Object>& root) const {
        const Ref<Object> page = open(root);
        return page ? Ref<T>(page->get<T>()) : nullptr;
    }
    // The one that lives under its key, made when there is none and a root to put it into.
    template <class T>
    Ref<T> findOrMake(const Map<Text, Ref<T>>& known, const Ref<Object>& root) const {
        if (root && !known.get(key()))
            if (const Ref<T> made = make<T>(root)) {
                made->object().name(key());
                known.set(key(), made);
            }
        return known.get(key());
    }

private:
    Ref<Object> open(const Ref<Object>& root) const;
};
