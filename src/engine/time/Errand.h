#pragma once

namespace engine {

// Held while something goes on outside the frames: a worker's job, a web request. Frames without a window, which
// otherwise run as fast as they can, keep to real time meanwhile. Any thread may hold one.
class Errand {
public:
    Errand();
    ~Errand();
    Errand(const Errand&) : Errand() {}
    Errand& operator=(const Errand&) { return *this; }
    static bool UnderWay();
};

}  // namespace engine
