#pragma once
#include "engine/base/empty.h"
#include "engine/base/ref.h"
#include "engine/base/text.h"

class PointHintObject;

enum class PointHintType { None, Cashier };

// Knows which things are new: the player has not seen them on this device yet.
class IPointHint {
public:
    virtual ~IPointHint() = default;
    // Whether the thing had been seen before; now it has.
    virtual bool CheckClientPointHintData(PointHintObject& seen) = 0;
    // Whether anything is new, looked up afresh. The widget's dot goes out when the last thing was seen.
    virtual bool GetAllPointHintData(PointHintObject& top) = 0;
    // The keys of what was new at the last look.
    virtual List<Text> GetPointHintList(PointHintType type) const = 0;
};

// What the cashier sells.
class PointHint_Cashier : public IPointHint {
public:
    bool CheckClientPointHintData(PointHintObject& seen) override;
    bool GetAllPointHintData(PointHintObject& top) override;
    List<Text> GetPointHintList(PointHintType type) const override;

    static List<Text> GetClientPointHint();  // all that was seen, ever

private:
    List<Text> unseen = kEmpty;
    List<Ref<PointHintObject>> topPointHintObjects = kEmpty;
};
