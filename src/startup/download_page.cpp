/*
 * Reads BundleManager's counters in each frame and adds the current bundle's progress to the
 * ProgressRate that DownloadMode sets.
 */
#include "startup/download_page.h"

#include "engine/text/format.h"
#include "startup/bundle_manager.h"

DEFINE_COMPONENT(DownloadPage)

void DownloadPage::onFrame() {
    if (!ProgressBar) return;
    const float current = BundleManager::DownloadingCurrentProg;
    const int remaining = BundleManager::DownloadingMax - BundleManager::DownloadingCurrent;
    // The current bundle's share of what is left, in whole percent.
    const int extra = remaining > 0 ? int((100 - ProgressRate * 100) / float(remaining) * current) : 0;
    // At ProgressRate 0.5 with 5 bundles left and current 0.5, extra is 5 and the bar shows 0.55.
    ProgressBar->value(ProgressRate + float(std::max(0, extra)) * 0.01f);
    ProgressBar2->value(current);
    PLabel->text(format("{0:0}.{1:0}%", ProgressBar->value() * 100, current < 1 ? current * 100 : 0));
}
