#pragma once
#include <functional>
#include <string>

// Scripts for the web page that hosts a browser build of the program. Elsewhere nobody runs them.
class PageScripts {
public:
    static void run(const std::string& script) {
        if (runner) runner(script);
    }
    static std::function<void(const std::string& script)> runner;
};
