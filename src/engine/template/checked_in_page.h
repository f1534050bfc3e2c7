#pragma once
#include <string>

// As Checked, for what a piece may leave to the page around it: it is asked once the page is whole.
class CheckedInPage {
public:
    virtual std::string mistakeInPage() const = 0;  // empty: all is well

protected:
    ~CheckedInPage() = default;
};
