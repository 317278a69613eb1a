#pragma once
#include "engine/scene/Component.h"
#include "game/devtools/panel/SecretGesture.h"

namespace game {

// What hides on a screen and opens something for developers: after ten taps on its hidden button, or ten circles, it
// asks for a password, once a run.
class SecretFlow : public engine::Component {
public:
    bool useGesture = false;
    int numOfCircleToShow = 10;
    void OnButtonClick(int index);
    DESCRIBED(SecretFlow, useGesture, numOfCircleToShow, OnButtonClick)

protected:
    void OnEnabled() override { taps_.Reset(); }
    void OnFrame() override;
    virtual std::optional<std::string> Password() const = 0;  // empty: none is asked for; absent: it stays shut
    virtual bool& alreadySuccess() const = 0;                 // for the rest of the run
    virtual bool IsOpen() const = 0;
    virtual void Open() const = 0;

private:
    void CheckShowGM();
    void OnSubmit(const std::string& text) const;
    TapSequence taps_;
    CircleGesture gesture_;
};

// Opens the developer panel.
class GMOpenFlow : public SecretFlow {
    DESCRIBED(GMOpenFlow)
    std::optional<std::string> Password() const override;
    bool& alreadySuccess() const override;
    bool IsOpen() const override;
    void Open() const override;
};

// Opens the page of the approval process.
class GMApprovalProcessFlow : public SecretFlow {
    DESCRIBED(GMApprovalProcessFlow)
    std::optional<std::string> Password() const override;
    bool& alreadySuccess() const override;
    bool IsOpen() const override { return false; }
    void Open() const override;
};

}  // namespace game
