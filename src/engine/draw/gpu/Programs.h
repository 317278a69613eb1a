#pragma once
#include "engine/draw/material/Shader.h"

namespace engine {

class Material;
class TexturePlaces;
struct Paint;

// Shaders as the GPU runs them, one for each set of keywords that is used. Each takes up to a megabyte of the driver's
// memory.
class Programs {
public:
    Programs();
    void Drop();  // before the context goes
    // Those that nothing is drawn with now go, one in each frame: it takes the driver a while.
    void DropUnused();
    void DropNext();                  // once a frame
    void Begin() { now_ = nullptr; }  // others may have used programs of their own
    // From here on all is drawn with the program of this paint, and its values.
    void Use(const Paint& paint, const Mat4& toClip, TexturePlaces& places);
    bool Moves(const Material& material) { return Find(material).time >= 0; }  // by itself, with the time

private:
    struct Uniform {
        const Shader::Property* property;
        int at, unit;  // the unit of a texture
    };
    struct Program {
        unsigned name = 0;
        int toClip = -1, toObject = -1, time = -1, pictureSize = -1, pictureArea = -1;
        std::vector<Uniform> uniforms;
        double usedAt = 0;  // unscaled seconds
    };
    static Program Build(const Shader& shader, const std::string& keywords);
    const Program& Find(const Material& material);
    void Fill(const Program& program, const Paint& paint, TexturePlaces& places) const;
    std::map<std::pair<Ref<const Shader>, std::string>, Program> programs_;  // by shader and keywords
    Program shape_, mask_;
    double dropsUsedBefore_ = 0;
    const Program* now_ = nullptr;
    Mat4 toClip_{0};
};

}  // namespace engine
