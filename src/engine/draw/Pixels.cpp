#include "engine/draw/Pixels.h"

#include <SDL_image.h>

#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/ThreadErrors.h"

namespace engine {
namespace {

constexpr int kLargestSide = 16384;  // what a GPU takes, and a damaged header is kept from exceeding

struct FreeSurface {
    void operator()(SDL_Surface* s) const { SDL_FreeSurface(s); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// A PNG says its size first.
constexpr std::size_t kPngHead = 24;
std::optional<std::pair<std::uint32_t, std::uint32_t>> SidesOfPng(std::span<const std::uint8_t> file) {
    if (file.size() < kPngHead || std::memcmp(file.data() + 1, "PNG", 3) != 0) return {};
    const auto side = [file](std::size_t at) {
        return std::uint32_t{file[at]} << 24 | file[at + 1] << 16 | file[at + 2] << 8 | file[at + 3];
    };
    return std::pair(side(16), side(20));
}
// One that lies about it would take all memory before it fails.
bool IsTooLargePng(std::span<const std::uint8_t> file) {
    const auto sides = SidesOfPng(file);
    return sides && std::max(sides->first, sides->second) > kLargestSide;
}

// The library reads on for ever where a chunk should begin and the file is over.
bool IsCutOffPng(std::span<const std::uint8_t> file) {
    if (!SidesOfPng(file)) return false;
    constexpr std::size_t kSignature = 8, kFrame = 12;  // length, name and checksum around each chunk
    for (std::size_t at = kSignature; at + kFrame <= file.size();) {
        const std::size_t length = std::size_t{file[at]} << 24 | file[at + 1] << 16 | file[at + 2] << 8 | file[at + 3];
        if (length > file.size() - at - kFrame) return true;
        if (std::memcmp(file.data() + at + 4, "IEND", 4) == 0) return false;
        at += length + kFrame;
    }
    return true;
}

std::optional<Pixels> Unreadable(std::string_view name, const char* why) {
    LogWarning("picture " + std::string(name) + " cannot be read: " + why);
    return {};
}

// One side at a time: each new pixel is the average of the old ones it covers, or a blend of its two neighbours.
struct Weights {
    int first;
    std::vector<float> parts;
};
std::vector<Weights> WeightsFor(int from, int to) {
    std::vector<Weights> all(static_cast<std::size_t>(to));
    const float ratio = static_cast<float>(from) / static_cast<float>(to), reach = std::max(1.0f, ratio);
    for (int i = 0; i < to; ++i) {
        const float center = (static_cast<float>(i) + 0.5f) * ratio;
        Weights& w = all[static_cast<std::size_t>(i)];
        w.first = std::clamp(static_cast<int>(std::floor(center - reach)), 0, from - 1);
        const int last = std::clamp(static_cast<int>(std::ceil(center + reach)), w.first, from - 1);
        float sum = 0;
        for (int k = w.first; k <= last; ++k) {
            w.parts.push_back(std::max(0.0f, 1 - std::abs(static_cast<float>(k) + 0.5f - center) / reach));
            sum += w.parts.back();
        }
        for (float& part : w.parts) part /= sum;
    }
    return all;
}

}  // namespace

std::optional<Pixels> Pixels::Decode(std::span<const std::uint8_t> file, std::string_view name) {
    if (file.empty()) return Unreadable(name, "it is empty");
    if (IsTooLargePng(file)) return Unreadable(name, "it is too large");
    if (IsCutOffPng(file)) return Unreadable(name, "it is cut off");
    thread_local const ThreadErrors errors;
    // Before two threads try it. SDL 3 copies the environment when it is first asked for a hint.
    [[maybe_unused]] static const int once = (SDL_GetHint(""), IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG));
    Surface read(IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1));
    if (!read) return Unreadable(name, IMG_GetError());
    if (read->w <= 0 || read->h <= 0 || read->w > kLargestSide || read->h > kLargestSide) {
        return Unreadable(name, "no such size is possible");
    }
    if (read->format->format != SDL_PIXELFORMAT_RGBA32) {
        read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
        if (!read) return Unreadable(name, SDL_GetError());
    }
    Pixels pixels(read->w, read->h);
    for (int y = 0; y < read->h; ++y) {
        std::memcpy(pixels.At(0, y), static_cast<std::uint8_t*>(read->pixels) + y * read->pitch,
                    static_cast<std::size_t>(read->w) * 4);
    }
    return pixels;
}

std::optional<Pixels> Pixels::Load(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    if (!in) return Unreadable(path, "there is no such file");
    const std::vector<char> bytes{std::istreambuf_iterator<char>(in), {}};
    return Decode({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, path);
}

std::optional<std::pair<int, int>> Pixels::SizeOfPng(const std::string& path) {
    std::array<std::uint8_t, kPngHead> head{};
    std::ifstream(path, std::ios::binary).read(reinterpret_cast<char*>(head.data()), head.size());
    const auto sides = SidesOfPng(head);
    if (!sides || IsTooLargePng(head) || sides->first == 0 || sides->second == 0) return {};
    return sides;
}

std::vector<std::uint8_t> Pixels::Png() const {
    if (rgba.empty()) return {};
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(rgba.data()), width, height, 32,
                                                             width * 4, SDL_PIXELFORMAT_RGBA32));
    std::vector<std::uint8_t> file(rgba.size() + static_cast<std::size_t>(height) * 8 + 65536);
    SDL_RWops* out = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    const bool written = surface && IMG_SavePNG_RW(surface.get(), out, 0) == 0;
    file.resize(written ? static_cast<std::size_t>(SDL_RWtell(out)) : 0);
    SDL_RWclose(out);
    return file;
}

bool Pixels::SavePng(const std::string& path) const {
    const auto file = Png();
    std::ofstream out(path, std::ios::binary);
    out.write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
    const bool saved = !file.empty() && out.flush();
    if (!saved) LogWarning("picture " + path + " cannot be written");
    return saved;
}

Pixels Pixels::Part(int x, int y, int w, int h) const {
    Pixels part(std::max(0, w), std::max(0, h));
    const int left = std::max(0, -x), count = std::min(w, width - x) - left;
    for (int row = std::max(0, -y); row < std::min(h, height - y) && count > 0; ++row) {
        std::memcpy(part.At(left, row), At(x + left, y + row), static_cast<std::size_t>(count) * 4);
    }
    return part;
}

Pixels Pixels::Scaled(int w, int h) const {
    if (w <= 0 || h <= 0 || rgba.empty()) return Pixels(std::max(0, w), std::max(0, h));
    if (w == width && h == height) return *this;
    // Colours are weighed by their alpha, so that what is clear lends no colour to its neighbours.
    const auto across = WeightsFor(width, w), down = WeightsFor(height, h);
    std::vector<std::array<float, 4>> rows(static_cast<std::size_t>(w) * static_cast<std::size_t>(height));
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < w; ++x) {
            auto& sum = rows[static_cast<std::size_t>(y) * w + x];
            const Weights& weights = across[static_cast<std::size_t>(x)];
            const std::uint8_t* from = At(weights.first, y);
            for (const float part : weights.parts) {
                const float alpha = part * from[3];
                for (int i = 0; i < 3; ++i) sum[i] += alpha * from[i];
                sum[3] += alpha;
                from += 4;
            }
        }
    }
    Pixels scaled(w, h);
    for (int y = 0; y < h; ++y) {
        const Weights& weights = down[static_cast<std::size_t>(y)];
        for (int x = 0; x < w; ++x) {
            std::array<float, 4> sum{};
            int row = weights.first;
            for (const float part : weights.parts) {
                const auto& from = rows[static_cast<std::size_t>(row++) * w + x];
                for (int i = 0; i < 4; ++i) sum[i] += part * from[i];
            }
            std::uint8_t* to = scaled.At(x, y);
            for (int i = 0; i < 3 && sum[3] > 0; ++i) {
                to[i] = static_cast<std::uint8_t>(std::clamp(std::lround(sum[i] / sum[3]), 0L, 255L));
            }
            to[3] = static_cast<std::uint8_t>(std::clamp(std::lround(sum[3]), 0L, 255L));
        }
    }
    return scaled;
}

}  // namespace engine
