#pragma once
#include "masterdata/task_data.h"

struct CommandData;

// Where the player can do what a mission asks for; none where one cannot go.
Shared<CommandData> commandOf(const TaskData::Information& task);
