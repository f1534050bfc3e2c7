#pragma once
#include <string>

// A component that can tell what is wrong with the names that a template gave it: a sprite, a caption, a page. It is
// asked while templates are checked, not when the game runs.
class Checked {
public:
    virtual std::string mistake() const = 0;  // empty: all is well

protected:
    ~Checked() = default;
};
