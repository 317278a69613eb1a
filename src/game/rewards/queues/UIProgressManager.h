#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/ui/views/PopupID.h"

namespace game {

// One step of a popup queue: it shows something, or nothing, and then says whether the queue goes on.
class IUIProgress {
public:
    using Continuation = engine::Delegate<void(bool goesOn)>;

    virtual ~IUIProgress() = default;
    virtual int Order() const = 0;  // smaller ones run earlier
    virtual std::string Name() const = 0;
    virtual void OnProgress(Continuation continueCallback) = 0;  // a step that starts a song answers false
};

// A step written as a task, whose result is its answer. One that fails lets the queue go on.
class TaskUIProgress : public IUIProgress {
public:
    TaskUIProgress(int order, std::string name, std::function<engine::Task<bool>()> run)
        : order_(order), name_(std::move(name)), run_(std::move(run)) {}

    int Order() const override { return order_; }
    std::string Name() const override { return name_; }
    void OnProgress(Continuation continueCallback) override;

private:
    int order_;
    std::string name_;
    std::function<engine::Task<bool>()> run_;
};

// For steps: queues a popup, and is over when that has come and gone, was refused or dropped, or its scene was left.
// Answers whether it was seen. It never comes over a song that is about to begin.
engine::Task<bool> ShowPopupAndWait(PopupID popup, engine::Any data = {}, int priority = 0);

// Runs steps one after the other, by their order, until one says no or their screen is left. They begin when all that a
// song has brought was told.
class UIProgressManager {
public:
    using Step = std::shared_ptr<IUIProgress>;

    void AddUIProgress(Step step) { steps_.push_back(std::move(step)); }
    void RemoveUIProgress(const Step& step);
    // Ignored during a run. `onComplete` learns whether every step let it go on.
    void ExecuteAllUIProgress(IUIProgress::Continuation onComplete = {});
    void StopAllUIProgress() { isProgressing_ = false; }  // a step that waits still leads its own run on
    bool IsProgressing() const { return isProgressing_; }

private:
    engine::Task<> Run(std::vector<Step> steps, IUIProgress::Continuation onComplete);

    std::vector<Step> steps_;
    bool isProgressing_ = false;
};

class IApplicationFocusListener {
public:
    virtual ~IApplicationFocusListener() = default;
    virtual void OnAppFocus(bool hasFocus) = 0;
};

// The popup queues of the home and result screens. Features add their steps when they start; the screens run them.
struct RuntimeData : SingletonOf<RuntimeData> {
    UIProgressManager OpenHomeScreenProgress, HomeFocusFromBackgroundProgress;
    UIProgressManager OpenResultScreenProgress, ResultFocusFromBackgroundProgress;
    std::vector<std::shared_ptr<IApplicationFocusListener>> ApplicationFocusHomeScreenListeners;
    std::vector<std::shared_ptr<IApplicationFocusListener>> ApplicationFocusResultScreenListeners;

    void OnHomeFocus(bool hasFocus);  // tells the listeners, then runs the focus queue
};

}  // namespace game
