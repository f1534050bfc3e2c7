/*
 * Keeps the one lock counter; a reset drops the locks still held.
 */
#include "ui/android_back_manager.h"

#include "engine/base/reset.h"

AndroidBackManager* AndroidBackManager::GetInstance() {
    static AndroidBackManager manager;
    static const ResetStep reset([] { manager = AndroidBackManager(); });
    return &manager;
}
