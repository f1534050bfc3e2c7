/*
 * Counts open overlays, version 1 apart from the others, so that overlapping waits each need their
 * own Close with the same version.
 */
#include "ui/ui_loading.h"

#include "engine/base/reset.h"

int UILoading::counterV0 = 0;
int UILoading::counterV1 = 0;
static const ResetStep reset([] { UILoading::counterV0 = UILoading::counterV1 = 0; });

void UILoading::Open(int ver) { (ver == 1 ? counterV1 : counterV0)++; }
void UILoading::Close(int ver) { (ver == 1 ? counterV1 : counterV0)--; }

void UILoading::ResetAll() {
    if (counterV0 > 0) counterV0 = 0;
    if (counterV1 > 0) counterV1 = 0;
}
