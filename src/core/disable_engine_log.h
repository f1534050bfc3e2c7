#pragma once
#include <string_view>

#include "engine/scene/component.h"

enum class LogLevel;

struct OverwriteDebugHandler {
    void operator()(LogLevel, std::string_view) const {}
};

// Silences the log for the rest of the run as soon as it is in a scene.
class DisableEngineLog : public Component {
    COMPONENT(DisableEngineLog, Component)
protected:
    void onCreated() override;
};
