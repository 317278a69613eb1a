#include "engine/sound/Spectrum.h"

#include <complex>
#include <numbers>

namespace engine {
namespace {

using Complex = std::complex<float>;

void Transform(std::vector<Complex>& values) {
    const std::size_t size = values.size();
    for (std::size_t i = 1, mirrored = 0; i < size; ++i) {
        std::size_t bit = size >> 1;
        for (; mirrored & bit; bit >>= 1) mirrored ^= bit;
        mirrored ^= bit;
        if (i < mirrored) std::swap(values[i], values[mirrored]);
    }
    std::vector<Complex> turns(size / 2);
    for (std::size_t i = 0; i < turns.size(); ++i) {
        const double angle = -2 * std::numbers::pi * static_cast<double>(i) / static_cast<double>(size);
        turns[i] = {static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))};
    }
    for (std::size_t half = 1; half < size; half *= 2) {
        const std::size_t stride = size / (half * 2);
        for (std::size_t begin = 0; begin < size; begin += half * 2) {
            for (std::size_t i = 0; i < half; ++i) {
                const Complex turn = turns[i * stride], b = values[begin + half + i];
                const Complex turned(b.real() * turn.real() - b.imag() * turn.imag(),
                                     b.real() * turn.imag() + b.imag() * turn.real());
                values[begin + half + i] = values[begin + i] - turned;
                values[begin + i] += turned;
            }
        }
    }
}

double Weight(SpectrumWindow window, double t) {
    if (window == SpectrumWindow::Rectangular) return 1;
    const double angle = 2 * std::numbers::pi * t;
    return 0.35875 - 0.48829 * std::cos(angle) + 0.14128 * std::cos(2 * angle) - 0.01168 * std::cos(3 * angle);
}

}  // namespace

void ReadSpectrum(std::span<const float> samples, SpectrumWindow window, std::span<float> bins) {
    std::vector<Complex> values(samples.size());
    double sum = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double weight = Weight(window, static_cast<double>(i) / static_cast<double>(samples.size()));
        values[i] = samples[i] * static_cast<float>(weight);
        sum += weight;
    }
    Transform(values);
    const auto scale = static_cast<float>(2 / sum);
    for (std::size_t i = 0; i < bins.size(); ++i) bins[i] = std::abs(values[i]) * scale;
}

}  // namespace engine
