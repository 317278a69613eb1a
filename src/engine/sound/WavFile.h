#pragma once
#include "engine/base/Prelude.h"

struct sf_private_tag;

namespace engine {

// Written while it is heard.
class WavFile {
public:
    static std::unique_ptr<WavFile> Create(const std::string& path, int rate, std::string& error);
    ~WavFile();
    void Write(std::span<const float> stereo);

private:
    sf_private_tag* file_ = nullptr;
};

}  // namespace engine
