#pragma once

namespace songsmith {

// One filter of two poles and two zeros, with what it remembers of the samples before.
struct Biquad {
    double b0, b1, b2, a1, a2;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double next(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1;
        x1 = x;
        y2 = y1;
        return y1 = y;
    }
};

// The same for the left and the right sample at once.
struct StereoBiquad {
    using Pair = double __attribute__((vector_size(16)));
    Pair b0, b1, b2, a1, a2;
    Pair x1{}, x2{}, y1{}, y2{};
    explicit StereoBiquad(const Biquad& f)
        : b0{f.b0, f.b0}, b1{f.b1, f.b1}, b2{f.b2, f.b2}, a1{f.a1, f.a1}, a2{f.a2, f.a2} {}
    Pair next(Pair x) {
#pragma clang fp reassociate(off)  // a song stays the same to the last bit, whatever becomes of the loop around it
        const Pair y = b0 * x + b1 * x1 + b2 * x2 - (a1 * y1 + a2 * y2);
        x2 = x1;
        x1 = x;
        y2 = y1;
        return y1 = y;
    }
};

}  // namespace songsmith
