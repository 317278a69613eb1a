#pragma once

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

// An entry that can be chosen.
class AdLog : public engine::Component {
public:
    engine::Ref<engine::Toggle> toggle;
    engine::Ref<engine::Label> content;
    void Init(const std::string& log) const;
    std::string GetContent() const;
    DESCRIBED(AdLog, toggle, content)
};

}  // namespace game
