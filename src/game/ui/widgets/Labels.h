#pragma once
// Small components that write to a label, or follow one.
#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectBox;
class TextRenderer;
}  // namespace engine

namespace game {

// A countdown in whole seconds: "3s".
class UITimer : public engine::Component {
public:
    engine::Ref<engine::Label> countText;
    engine::Event<> OnStart, OnComplete;

    void Init(float time, bool run);
    void Run();
    DESCRIBED(UITimer, countText, OnStart, OnComplete, countdownTime, Init, Run)

private:
    void OnFrame() override;
    void Show() const;
    float timer = 0, countdownTime = 0;
    bool shouldStart = false;
};

// A label that is hidden until it is given a text.
class TextArea : public engine::Component {
public:
    engine::Ref<engine::Label> lable;
    void Show(std::string text);
    void Hide();
    void OnShowCompelete() { Hide(); }  // for the end of an animation
    DESCRIBED(TextArea, lable, Show, Hide, OnShowCompelete)

private:
    void OnCreated() override { Hide(); }
};

// Makes a box as wide as a label's text, shortly after it is enabled.
class PreferredImageToText : public engine::Component {
public:
    engine::Ref<engine::Label> textFolow;
    engine::Ref<engine::RectBox> rectImg;  // none: its own
    float preferredFont = 12;              // for a label that fits itself into its box
    DESCRIBED(PreferredImageToText, textFolow, rectImg, preferredFont)

private:
    void OnEnabled() override { Start(Follow()); }
    engine::Routine Follow() const;
};

// A debugging aid: logs how many characters its label holds.
class UITextHelper : public engine::Component {
public:
    engine::Ref<engine::Label> uiText;  // none: its own
    DESCRIBED(UITextHelper, uiText)

private:
    void OnEnabled() override;
};

// Gives the label beside it one of two texts whenever it is shown: the second while there is no network.
class NetworkAwareText : public engine::Component {
public:
    std::string key, offlineKey;
    DESCRIBED(NetworkAwareText, key, offlineKey)

private:
    void OnEnabled() override;
};

// Shows the game's version.
class VersionLabel : public engine::Component {
public:
    engine::Ref<engine::Label> lbVersion;  // none: its own
    DESCRIBED(VersionLabel, lbVersion)

private:
    void OnFirstFrame() override;
};

// Makes a text of the world smaller when it has more characters than it was laid out for.
class BestFitTextMesh : public engine::Component {
public:
    int defineLength = 0;
    engine::Ref<engine::TextRenderer> textMesh;  // none: its own
    float ratio = 0.95f;
    void Refresh();
    DESCRIBED(BestFitTextMesh, defineLength, textMesh, ratio, Refresh)

private:
    void OnEnabled() override { Refresh(); }
    std::optional<float> cacheFontSize;
};

}  // namespace game
