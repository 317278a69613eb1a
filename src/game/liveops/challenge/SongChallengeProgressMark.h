#pragma once

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// A milestone on the challenge's bar of stars.
class SongChallengeProgressMark : public engine::Component {
public:
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::Image> _image;  // grey until it is reached

    void Init(int markValue, bool isCompleted);
    DESCRIBED(SongChallengeProgressMark, _text, _image)
};

}  // namespace game
