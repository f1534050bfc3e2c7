#pragma once
#include <cstdint>

#include "engine/task/routine.h"

// A started task. It can be awaited by another: co_await task;
class Task {
public:
    Task() = default;
    bool isRunning() const;
    bool done() const { return !isRunning(); }
    // The running step still finishes; nested routines end too. Nothing happens to an ended task.
    void stop() const;
    const Task* operator->() const { return this; }

private:
    friend class Tasks;
    explicit Task(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};

// Every running task of the program, in the order in which they were started.
class Tasks {
public:
    // Runs the first step at once. The task ends with its owner; no owner: it runs until it ends by itself.
    static Task start(const Target* owner, Routine routine);
    static void stopAll(const Target* owner);

    // Steps of the frame loop.
    static void runDue();
    static void runEndOfFrame();
    static void releaseStopped();

    static int count();
    static void clear();
};
