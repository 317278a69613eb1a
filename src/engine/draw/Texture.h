#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "engine/draw/Pixels.h"

namespace engine {

// A picture that can be drawn: TheAssets().Load<Texture>("pictures/icons/play"), or made by hand. Those live until they
// are destroyed by hand or the run ends; what still shows one then draws nothing.
//
// Loading one costs a frame next to nothing: it knows its size at once, a worker decodes it, and it goes to the
// GPU bit by bit. Only what is drawn or read before that has to wait.
class Texture final : public Object {
public:
    static Texture& Make(Pixels pixels, std::string name = "texture");
    static Texture* Decode(std::span<const std::uint8_t> file, std::string name = "texture");  // null: see the log
    // One that cameras draw into.
    static Texture& MakeTarget(int width, int height, std::string name = "target");
    // One that is written part by part, clear at first; its side is a multiple of four.
    static Texture& MakeSheet(int side, std::string name = "sheet");
    void Destroy();
    ~Texture() override;

    std::string name;
    int Width() const { return pixels_.width; }
    int Height() const { return pixels_.height; }
    Vec2 Size() const { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
    bool IsTarget() const { return target_; }

    bool IsDecoded() const;      // reading or drawing it need not wait for a worker
    const Pixels& Read() const;  // of a target: what was last drawn into it
    void Write(Pixels pixels);
    void WritePart(int x, int y, const Pixels& part);  // of a sheet, from its top left; all four are multiples of four

    bool Smooth() const { return smooth_; }  // when enlarged; otherwise pixels stay sharp
    void SetSmooth(bool smooth);
    bool Repeats() const { return repeats_; }  // beyond its edge; otherwise the outermost pixels go on
    void SetRepeats(bool repeats);

private:
    friend class TexturePlaces;
    explicit Texture(std::string n) : name(std::move(n)) {}
    static Texture* Load(const std::string& path);
    static void Drop(Texture& texture) { texture.Destroy(); }
    static const bool isAsset;
    struct Decoding;
    void DecodeAhead() const;
    bool DecodeAgain() const;       // by a worker; false when the pixels are in memory
    static void DecodeMoreAhead();  // once a frame
    bool WaitsForGpu() const;       // with its pixels in memory, or soon
    void BeginDecoding() const;
    const Pixels& Decoded() const;
    void DropPixels() const;  // the GPU has them; whoever reads them decodes the file again
    void Changed();
    std::string file_;
    mutable std::shared_ptr<Decoding> decoding_;  // until then the pixels are only a size
    mutable Pixels pixels_;
    bool smooth_ = true, repeats_ = false, target_ = false, sheet_ = false;
    mutable std::uint32_t place_ = 0, whole_ = 0;  // where the GPU has it: in a page, and by itself
};

}  // namespace engine
