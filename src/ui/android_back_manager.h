#pragma once

// The back key. While somebody holds the lock, it does nothing.
class AndroidBackManager {
public:
    static AndroidBackManager* GetInstance();
    void LockBack() { islock++; }
    void unlockBack() {
        if (islock > 0) islock--;
    }
    bool CanExcuateManager() const { return islock <= 0; }

private:
    int islock = 0;
};
