#pragma once
#include <string_view>

#include "lobby/command_data.h"

// A page that a command can preset. Pages take it as a second base; a page without it is shown as it is.
class CommandTarget {
public:
    virtual ~CommandTarget() = default;
    // The page is hidden still and is shown right afterwards.
    virtual void Preset(const CommandData& command) = 0;
};

// Leads the player to what a command names.
class CommandManager {
public:
    static void Execute(std::string_view json);
    static void Execute(const CommandData& command);
    // Over the pages that are open, so that the player comes back to them.
    static void ExecuteAbove(const CommandData& command);
    // Why it cannot be done now; empty when it can. Changes nothing.
    static Text PrecheckCanExecute(const CommandData& command);

    // Commands that open no page of their own.
    using Action = void (*)(const CommandData& command);
    struct Direct {
        Direct(CommandType type, Action action);
    };

private:
    static void execute(const CommandData& command, bool keepsPages);
};
