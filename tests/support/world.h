#pragma once
#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/bundle/bundle.h"
#include "engine/files/temp_folder.h"

// A fresh device whose program ships with the sample world. It speaks English, and these bundles are open.
class SampleWorld : public TempFolder {
public:
    explicit SampleWorld(std::initializer_list<const char*> bundles = {});

private:
    std::vector<std::unique_ptr<Bundle>> bundles_;
};
