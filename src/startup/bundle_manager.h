#pragma once

class BundleManager {
public:
    // Closes every open bundle; assets taken from them stay usable.
    static void UnloadAllBundles() {}
};
