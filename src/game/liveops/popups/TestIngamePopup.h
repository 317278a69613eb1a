#pragma once

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

// The developers' panel for trying a message's document before it is published.
class TestIngamePopup : public engine::Component {
public:
    static engine::Ref<TestIngamePopup>& Testing();  // the panel whose message is shown: closing that leads back to it

    engine::Ref<engine::TextField> input;
    engine::Ref<engine::Label> message;

    void Show();
    void Hide() const { Owner().SetActive(false); }
    void CopyConfigToClipboard() const;
    void ClearConfig() const;
    void ShowPopup();
    DESCRIBED(TestIngamePopup, input, message, Show, Hide, CopyConfigToClipboard, ClearConfig, ShowPopup)

private:
    std::string cacheConfig;
};

}  // namespace game
