#pragma once
#include <fstream>
#include <sstream>
#include <utility>

/// How many bytes this thread has read from files, but for those that tell it.
inline long bytesRead() {
    static long own = 0;
    std::stringstream text;
    text << std::ifstream("/proc/thread-self/io").rdbuf();
    std::string name;
    long all = 0;
    text >> name >> all;
    return all - std::exchange(own, own + long(text.str().size()));
}
