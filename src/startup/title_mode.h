#pragma once

class TitleMode {
public:
    static bool transferAccountBySDK;  // an account is being taken over through the platform
};
