#include "core/cv_manager.h"

CVManager* CVManager::GetManager() {
    static CVManager manager;
    return &manager;
}
