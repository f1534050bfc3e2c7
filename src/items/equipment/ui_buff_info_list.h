#pragma once
#include "engine/scene/slot.h"
#include "masterdata/buff_data.h"

class BaseUITable;

// What lasts in battles, row by row: as part of a page, or as a dialog of its own.
class UIBuffInfoList : public Component {
    COMPONENT(UIBuffInfoList, Component)
public:
    SLOT(BaseUITable, uitable);  // of BattleBuff

    void Setup(const List<Shared<BuffData::Information>>& infos);
    static void OpenList(const List<Shared<BuffData::Information>>& infos);
};
