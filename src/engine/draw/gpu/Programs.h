#pragma once
#include "engine/draw/material/Shader.h"

namespace engine {

class Material;
class TexturePlaces;
struct Paint;

// Shaders as the GPU runs them, one for each set of keywords that was ever used.
class Programs {
public:
    Programs();
    void Drop();                      // before the context goes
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
    };
    static Program Build(const Shader& shader, const std::string& keywords);
    const Program& Find(const Material& material);
    void Fill(const Program& program, const Paint& paint, TexturePlaces& places) const;
    std::map<std::pair<std::uint32_t, std::string>, Program> programs_;  // by the shader's slot, and its keywords
    Program shape_, mask_;
    const Program* now_ = nullptr;
    Mat4 toClip_{0};
};

}  // namespace engine
