#pragma once

// The areas of the main story.
class MainInfo {
public:
    static int areaID();       // the first of them; -1 while no table has one
    static bool hasMultiArea;  // there are several; known once somebody has asked for the first
};
