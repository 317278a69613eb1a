#include "engine/draw/gpu/Programs.h"

#include <epoxy/gl.h>

#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Texture.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/material/Material.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "engine/time/Clock.h"
#include "engine/time/LongFrames.h"

namespace engine {
namespace {

unsigned Compile(unsigned kind, const Shader& shader, const std::string& keywords) {
    const std::string source = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + keywords +
                               "#line 1\n" + (kind == GL_VERTEX_SHADER ? shader.vertex : shader.fragment);
    const char* start = source.c_str();
    const unsigned compiled = glCreateShader(kind);
    glShaderSource(compiled, 1, &start, nullptr);
    glCompileShader(compiled);
    int good = 0;
    glGetShaderiv(compiled, GL_COMPILE_STATUS, &good);
    if (!good) {
        char why[1024] = "";
        glGetShaderInfoLog(compiled, sizeof why, nullptr, why);
        LogError(shader.name + (kind == GL_VERTEX_SHADER ? ".vert: " : ".frag: ") + why);
    }
    return compiled;
}

Ref<Shader> BuiltIn(const char* name) { return TheAssets().Load<Shader>(std::string("shaders/") + name); }

// The world as an object sees it; an axis of scale 0 reads as 0.
Mat4 Inverse(const Mat4& object) {
    Mat4 inverse(0);
    for (int i = 0; i < 3; ++i) {
        const Vec3 axis(object[i]);
        const float square = glm::dot(axis, axis);
        if (square == 0) continue;
        for (int k = 0; k < 3; ++k) inverse[k][i] = axis[k] / square;
        inverse[3][i] = -glm::dot(Vec3(object[3]), axis) / square;
    }
    inverse[3][3] = 1;
    return inverse;
}

}  // namespace

Programs::Programs() {
    if (const auto shape = BuiltIn("shape")) shape_ = Build(*shape, "");
    if (const auto mask = BuiltIn("mask")) mask_ = Build(*mask, "");
}
void Programs::Drop() {
    glDeleteProgram(shape_.name);
    glDeleteProgram(mask_.name);
    for (const auto& [key, program] : programs_) {
        if (program.name != shape_.name) glDeleteProgram(program.name);
    }
}

void Programs::DropUnused() {
    constexpr double kLately = 1;  // second; what is shown is looked up in every frame, drawn or not
    dropsUsedBefore_ = TheClock().unscaledTime - kLately;
}
void Programs::DropNext() {
    if (dropsUsedBefore_ <= 0) return;
    const auto isUnused = [this](const auto& one) { return one.second.usedAt < dropsUsedBefore_; };
    const auto unused = std::ranges::find_if(programs_, isUnused);
    if (unused == programs_.end()) {
        dropsUsedBefore_ = 0;
        return;
    }
    const Timed timed(Timed::kPainting);
    if (unused->second.name != shape_.name) glDeleteProgram(unused->second.name);
    programs_.erase(unused);
    now_ = nullptr;
}

Programs::Program Programs::Build(const Shader& shader, const std::string& keywords) {
    const Timed timed("compiling", shader.name);
    Program program;
    program.name = glCreateProgram();
    for (const unsigned kind : {GL_VERTEX_SHADER, GL_FRAGMENT_SHADER}) {
        const unsigned compiled = Compile(kind, shader, keywords);
        glAttachShader(program.name, compiled);
        glDeleteShader(compiled);
    }
    glLinkProgram(program.name);
    int good = 0;
    glGetProgramiv(program.name, GL_LINK_STATUS, &good);
    if (!good) {
        glDeleteProgram(program.name);
        return {};
    }
    const auto at = [&program](const char* name) { return glGetUniformLocation(program.name, name); };
    program.toClip = at("toClip");
    program.toObject = at("toObject");
    program.time = at("time");
    program.pictureSize = at("pictureSize");
    program.pictureArea = at("pictureArea");
    glUseProgram(program.name);
    glUniform4f(program.pictureArea, 1, 1, 0, 0);
    int unit = 1;  // the first is the picture itself
    for (const Shader::Property& property : shader.Properties()) {
        const int place = at(property.name.c_str());
        if (place < 0) continue;  // not needed with these keywords
        const bool isTexture = property.kind == Shader::Kind::Texture;
        if (isTexture) glUniform1i(place, unit);
        program.uniforms.push_back({&property, place, isTexture ? unit++ : 0});
    }
    return program;
}

const Programs::Program& Programs::Find(const Material& material) {
    const Shader* shader = material.GetShader();
    if (!shader) return shape_;
    std::string keywords;
    for (const std::string& keyword : material.Keywords()) {
        if (shader->Knows(keyword)) keywords += "#define " + keyword + " 1\n";
    }
    const auto [known, isNew] = programs_.try_emplace({shader, keywords});
    if (isNew) {
        if (TheJournal().On()) TheJournal().Note("draw", "compiling " + shader->name + " " + keywords);
        known->second = Build(*shader, keywords);
        if (!known->second.name) known->second = shape_;
    }
    known->second.usedAt = TheClock().unscaledTime;
    return known->second;
}

void Programs::Fill(const Program& program, const Paint& paint, TexturePlaces& places) const {
    const Material& material = *paint.material;
    const Texture* picture = paint.texture ? paint.texture : material.picture.Get();
    const Vec2 size = picture ? picture->Size() : Vec2(1), scale = material.pictureScale,
               offset = material.pictureOffset;
    glUniform2f(program.pictureSize, size.x, size.y);
    glUniform4f(program.pictureArea, scale.x, scale.y, offset.x, offset.y);
    glUniform1f(program.time, static_cast<float>(TheClock().time));
    if (program.toObject >= 0) {
        const Mat4 toObject = paint.object ? Inverse(*paint.object) : Mat4(1);
        glUniformMatrix4fv(program.toObject, 1, false, glm::value_ptr(toObject));
    }
    for (const Uniform& uniform : program.uniforms) {
        const Shader::Property& property = *uniform.property;
        const ShaderValues::Value* value = paint.values ? paint.values->Find(property.name) : nullptr;
        if (!value) value = material.Values().Find(property.name);
        if (!value) value = &property.initial;
        const float* numbers = glm::value_ptr(value->numbers);
        switch (property.kind) {
            case Shader::Kind::Float: glUniform1f(uniform.at, numbers[0]); break;
            case Shader::Kind::Int: glUniform1i(uniform.at, static_cast<int>(std::lround(numbers[0]))); break;
            case Shader::Kind::Vec2: glUniform2fv(uniform.at, 1, numbers); break;
            case Shader::Kind::Vec3: glUniform3fv(uniform.at, 1, numbers); break;
            case Shader::Kind::Vec4: glUniform4fv(uniform.at, 1, numbers); break;
            case Shader::Kind::Matrix: glUniformMatrix4fv(uniform.at, 1, false, numbers); break;
            case Shader::Kind::Texture: {
                const Texture* texture = value->texture.Get();
                const auto& place = texture ? places.WholeOf(*texture) : places.PlainWhite();  // may bind one itself
                glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(uniform.unit));
                glBindTexture(GL_TEXTURE_2D, place.picture);
                glActiveTexture(GL_TEXTURE0);
                break;
            }
        }
    }
}

void Programs::Use(const Paint& paint, const Mat4& toClip, TexturePlaces& places) {
    const bool isMask = paint.masking == Masking::Raise || paint.masking == Masking::Lower;
    const Program& program = isMask ? mask_ : paint.material ? Find(*paint.material) : shape_;
    if (now_ != &program || toClip_ != toClip) {
        now_ = &program;
        toClip_ = toClip;
        glUseProgram(program.name);
        glUniformMatrix4fv(program.toClip, 1, false, glm::value_ptr(toClip));
    }
    if (paint.material && !isMask) Fill(program, paint, places);
}

}  // namespace engine
