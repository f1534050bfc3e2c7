#pragma once
#include "engine/scene/handlers.h"

// What an event of a control means by "Component.Operation", "Component.Operation(7)", "…(objectName)", "…(control)" or
// "…(Other.field)". Raises an error that names what is not there, with the nearest match.
Binding bindOperation(std::string_view text, Component& control);
