#include "engine/draw/Texture.h"

#include <fmt/format.h>

#include "engine/base/types/Kept.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sketch.h"
#include "engine/draw/TextureFile.h"
#include "engine/draw/gpu/Levels.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/files/Resources.h"
#include "engine/host/Journal.h"
#include "engine/host/MemoryReport.h"
#include "engine/scene/Assets.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"
#include "engine/time/Workers.h"

namespace engine {

static PerRun<Kept<Texture>> textures;
static PerRun<std::unordered_map<const Texture*, Pixels>> sketches;  // stored ones, and those of dropped pixels
static PerRun<std::unordered_map<const Texture*, std::shared_ptr<const std::string>>> downloads;  // their files

static PerRun<std::unordered_map<const Texture*, Levels>> readyLevels;  // of pixels that are in memory

// Decoded before they are drawn: only so many at a time as the GPU soon takes, or they would fill the memory together.
struct Ahead {
    std::size_t atOnce;  // bytes of pixels; their levels take a third more than as much
    std::deque<Ref<const Texture>> waiting = {};
    std::vector<Ref<const Texture>> underWay = {};
};
// A screen shows many small pictures at once. They are soon done, and do not wait behind the backdrops.
struct AllAhead {
    Ahead small{16 << 20}, large{16 << 20};
};
static PerRun<AllAhead> ahead;
constexpr std::size_t kSmall = 2 << 20;  // bytes of pixels

static std::size_t BytesFor(const Texture& texture) {
    return static_cast<std::size_t>(texture.Width()) * texture.Height() * 4;
}

bool AreFramesDrawn() { return TheGpu().Ready() && TheDrawing().eachFrame; }

static std::span<const std::uint8_t> BytesOf(const std::string& file) {
    return {reinterpret_cast<const std::uint8_t*>(file.data()), file.size()};
}

// Done once, by whoever comes to it first: a worker, who makes it ready for the GPU, too, or the frame that cannot
// wait.
struct Texture::Decoding {
    Pixels& Finish(const LevelPlan* plan = nullptr) {
        std::call_once(once, [this, plan] {
            pixels =
                (download ? Pixels::Decode(BytesOf(*download), "download") : Pixels::Load(file)).value_or(Pixels());
            if (plan && plan->Suits(pixels)) levels.Make(pixels, *plan);
        });
        done = true;
        return pixels;
    }
    std::string file;
    std::shared_ptr<const std::string> download;  // in place of a file
    bool begun = false;                           // a worker has it
    std::once_flag once;
    std::atomic<bool> done = false;
    Pixels pixels;
    Levels levels;
};

// Without a GPU a sheet has rows in memory, as far as it has been written.
static void FillRows(Pixels& sheet, int rows) {
    const std::size_t row = static_cast<std::size_t>(sheet.width) * 4, bytes = row * rows;
    if (bytes <= sheet.rgba.size()) return;
    const std::size_t quarter = std::max<std::size_t>(1, row * sheet.height / 4);  // to double it would waste half
    sheet.rgba.reserve((bytes + quarter - 1) / quarter * quarter);
    sheet.rgba.resize(bytes);
}

static Pixels Sketched(const Pixels& all) {
    const auto middle = [](int part, int size) { return (2 * part + 1) * size / (2 * kSketchSide); };
    Pixels sketch(kSketchSide, kSketchSide);
    for (int y = 0; y < kSketchSide && !all.rgba.empty(); ++y) {
        const int row = all.height - 1 - middle(kSketchSide - 1 - y, all.height);
        for (int x = 0; x < kSketchSide; ++x) std::memcpy(sketch.At(x, y), all.At(middle(x, all.width), row), 4);
    }
    return sketch;
}
Pixels SketchOf(const Texture& texture) {
    const auto known = sketches->find(&texture);
    return known == sketches->end() ? Sketched(texture.Read()) : known->second;
}

static void KeepSketch(const Texture& texture, std::string_view rgba) {
    Pixels sketch(kSketchSide, kSketchSide);
    if (rgba.size() != sketch.rgba.size()) return;
    std::ranges::copy(rgba, sketch.rgba.begin());
    sketches->emplace(&texture, std::move(sketch));
}

static void ForgetFile(const Texture& texture) {
    if (sketches.Made()) sketches->erase(&texture);
    if (downloads.Made()) downloads->erase(&texture);
    if (readyLevels.Made()) readyLevels->erase(&texture);
}
void KeepFile(const Texture& texture, std::shared_ptr<const std::string> file) {
    (*downloads)[&texture] = std::move(file);
}

Task<Ref<Texture>> DecodeLater(std::shared_ptr<const std::string> file, std::string name, Ref<Texture> into) {
    struct Decoded {
        Pixels pixels;
        Levels levels;
    };
    const bool isDrawn = TheGpu().Ready();
    const auto decoded = co_await TheWorkers().Run([file, name, isDrawn]() -> std::shared_ptr<Decoded> {
        auto pixels = Pixels::Decode(BytesOf(*file), name);
        if (!pixels) return nullptr;
        auto made = std::make_shared<Decoded>(Decoded{*std::move(pixels), {}});
        if (isDrawn) made->levels.Make(made->pixels, TexturePlaces::PlanFor(made->pixels.width, made->pixels.height));
        return made;
    });
    if (!decoded) co_return nullptr;
    if (into) into->Write(std::move(decoded->pixels));
    else into = Texture::Make(std::move(decoded->pixels), name);
    KeepFile(*into, std::move(file));
    if (!isDrawn || !TheGpu().Ready()) co_return into;
    (*readyLevels)[into.Get()] = std::move(decoded->levels);
    TheGpu().Places().Expect(*into);  // its pixels need not stay
    co_return into;
}

Task<> DecodeFirst(std::vector<Ref<Texture>> pictures) {
    if (!AreFramesDrawn()) co_return;
    const auto isReady = [](const Ref<Texture>& picture) {
        return !picture || picture->Width() == 0 || picture->IsTarget() || TheGpu().Places().IsThere(*picture);
    };
    std::erase_if(pictures, isReady);
    for (const Ref<Texture>& picture : pictures) {
        if (picture->IsDecoded()) TheGpu().Places().Expect(*picture);
        else TexturePlaces::DecodeSoon(*picture);
    }
    const double end = TheClock().Real() + 1;
    while (!std::ranges::all_of(pictures, isReady) && TheClock().Real() < end) co_await NextFrame();
}

const Levels* ReadyLevels(const Texture& texture, const LevelPlan& plan) {
    const auto found = readyLevels->find(&texture);
    return found != readyLevels->end() && found->second.plan == plan ? &found->second : nullptr;
}

Texture& Texture::Make(Pixels pixels, std::string name) {
    Texture& texture = textures->Add(new Texture(std::move(name)));
    texture.pixels_ = std::move(pixels);
    return texture;
}
Texture* Texture::Decode(std::span<const std::uint8_t> file, std::string name) {
    auto pixels = Pixels::Decode(file, name);
    if (!pixels) return nullptr;
    Texture& texture = Make(std::move(*pixels), std::move(name));
    KeepFile(texture, std::make_shared<std::string>(file.begin(), file.end()));
    return &texture;
}
Texture& Texture::MakeTarget(int width, int height, std::string name) {
    Texture& texture = textures->Add(new Texture(std::move(name)));
    texture.pixels_.width = width;
    texture.pixels_.height = height;
    texture.target_ = true;
    return texture;
}
Texture& Texture::MakeSheet(int side, std::string name) {
    Texture& texture = Make({}, std::move(name));
    texture.pixels_.width = texture.pixels_.height = side;
    texture.sheet_ = true;
    return texture;
}
const Pixels& Texture::Read() const {
    if (target_) {
        const bool drawn = TheGpu().Ready() && Width() > 0 && Height() > 0;
        pixels_ = drawn ? TheGpu().Places().Read(*this) : Pixels(Width(), Height());
    }
    if (sheet_ && pixels_.rgba.empty() && TheGpu().Ready()) pixels_ = TheGpu().Places().Read(*this);
    if (sheet_) FillRows(pixels_, Height());
    return Decoded();
}
bool Texture::IsDecoded() const { return !decoding_ || decoding_->done; }
const Pixels& Texture::Decoded() const {
    if (const auto decoding = std::exchange(decoding_, nullptr)) {
        if (!decoding->done && TheJournal().On()) TheJournal().Note("draw", "waiting for " + name);
        const Timed timed("decoding", name);
        Pixels& decoded = decoding->Finish();
        const bool isWhole = decoded.width == Width() && decoded.height == Height();
        pixels_ = isWhole ? std::move(decoded) : Pixels(Width(), Height());
        if (isWhole && !decoding->levels.texels.empty()) (*readyLevels)[this] = std::move(decoding->levels);
    }
    return pixels_;
}
void Texture::DropPixels() const {
    const auto download = downloads->find(this);
    if (file_.empty() && download == downloads->end()) return;
    if (Width() * Height() >= kWorthSketching && !sketches->contains(this)) (*sketches)[this] = Sketched(pixels_);
    pixels_.rgba = std::vector<std::uint8_t>();
    readyLevels->erase(this);
    decoding_ = std::make_shared<Decoding>(file_);
    if (download != downloads->end()) decoding_->download = download->second;
    decoding_->done = true;  // nobody need wait before drawing it
}
bool Texture::WaitsForGpu() const {
    if (place_ != 0 || whole_ != 0) return false;  // it is there, or comes bit by bit
    return decoding_ ? !decoding_->done || !decoding_->pixels.rgba.empty() : !pixels_.rgba.empty();
}
void Texture::DecodeAhead() const {
    (BytesFor(*this) <= kSmall ? ahead->small : ahead->large).waiting.emplace_back(*this);
    DecodeMoreAhead();
}
bool Texture::DecodeAgain() const {
    if (!decoding_ || (decoding_->begun && decoding_->done)) return false;
    decoding_->done = false;
    DecodeAhead();
    return true;
}
void Texture::DecodeMoreAhead() {
    if (!ahead.Made()) return;
    for (Ahead* kind : {&ahead->small, &ahead->large}) {
        std::erase_if(kind->underWay, [](const auto& one) { return !one || !one->WaitsForGpu(); });
        std::size_t bytes = 0;
        for (const auto& one : kind->underWay) bytes += BytesFor(*one);
        for (; bytes < kind->atOnce && !kind->waiting.empty(); kind->waiting.pop_front()) {
            const Ref<const Texture> next = kind->waiting.front();
            if (!next || (next->decoding_ && next->decoding_->done)) continue;  // gone, or drawn meanwhile
            bytes += BytesFor(*next);
            kind->underWay.push_back(next);
            next->BeginDecoding();
        }
    }
}
void Texture::BeginDecoding() const {
    if (!decoding_ || std::exchange(decoding_->begun, true)) return;
    TheWorkers()
        .Run([wanted = std::weak_ptr(decoding_), plan = TexturePlaces::PlanOf(*this)] {
            if (const auto decoding = wanted.lock()) decoding->Finish(&plan);
        })
        .Then([self = Ref(*this)] {
            if (self && TheGpu().Ready()) TheGpu().Places().Expect(*self);
        });
}
void Texture::Destroy() { textures->Drop(*this); }
Texture::~Texture() {
    ForgetFile(*this);
    Changed();
}

void Texture::Changed() {
    if (TheGpu().Ready()) TheGpu().Places().Forget(*this);
}
void Texture::Write(Pixels pixels) {
    decoding_.reset();
    file_.clear();
    ForgetFile(*this);
    pixels_ = std::move(pixels);
    Changed();
}
void Texture::WritePart(int x, int y, const Pixels& part) {
    const bool isOnlyThere = TheGpu().Ready() && pixels_.rgba.empty();  // a GPU keeps what it was given
    if (isOnlyThere) return TheGpu().Places().Refresh(*this, x, y, part);
    FillRows(pixels_, y + part.height);
    for (int row = 0; row < part.height; ++row) {
        std::memcpy(pixels_.At(x, y + row), part.At(0, row), static_cast<std::size_t>(part.width) * 4);
    }
    if (TheGpu().Ready()) TheGpu().Places().Refresh(*this, x, y, part);
}
void Texture::SetSmooth(bool smooth) {
    if (std::exchange(smooth_, smooth) != smooth) Changed();
}
void Texture::SetRepeats(bool repeats) {
    if (std::exchange(repeats_, repeats) == repeats) return;
    if (repeats && TheGpu().Ready()) TheGpu().Places().LetRepeat(*this);  // what is there need not be decoded again
    else Changed();
}

Texture* Texture::Load(const std::string& path) {
    for (const char* extension : {".png", ".jpg", ".jpeg"}) {
        const std::string file = TheAssets().File(path, extension);
        if (file.empty()) continue;
        const auto size = Pixels::SizeOfPng(file);
        if (!size) {
            auto pixels = Pixels::Load(file);
            return pixels ? &Make(std::move(*pixels), path) : nullptr;
        }
        Texture& texture = Make({}, path);
        std::tie(texture.pixels_.width, texture.pixels_.height) = *size;
        texture.file_ = file;
        texture.decoding_ = std::make_shared<Decoding>(file);
        if (const auto stored = TheResources().Read("sketches/" + path, ".rgba")) KeepSketch(texture, *stored);
        if (AreFramesDrawn()) texture.DecodeAhead();
        return &texture;
    }
    return nullptr;
}
const bool Texture::isAsset =
    LoadsAssets<Texture, &Texture::Load, &Texture::Drop>() && ReportsMemory([] {
        std::size_t bytes = 0, all = 0;
        for (const auto& [texture, owned] : textures->All()) {
            all += BytesFor(*texture);
            bytes += texture->pixels_.rgba.capacity();
            if (texture->decoding_ && texture->decoding_->done) bytes += texture->decoding_->pixels.rgba.capacity();
        }
        return MemoryHeld{fmt::format("{} textures, {} MB of pixels", textures->All().size(), bytes >> 20), all};
    });

}  // namespace engine
