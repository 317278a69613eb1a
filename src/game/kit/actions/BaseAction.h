#pragma once
#include "game/kit/actions/IAction.h"

namespace game {

// What all actions share; each reads the command's "param" into a record of its own.
class AnyAction : public IAction, public std::enable_shared_from_this<AnyAction> {
public:
    void InitData(const std::string& json) override;
    void Run(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string GetDescription() override { return Description(); }
    void SetPlacement(std::string placement) override { placement_ = std::move(placement); }
    std::string GetID() const override { return id_; }

protected:
    virtual void Execute(ActionCallback onSuccess, ActionCallback onFail) = 0;
    virtual std::string Description() = 0;
    virtual std::pair<const engine::Type*, void*> Data() = 0;

    std::string placement_;

private:
    std::string id_;
};

template <class T>
class BaseAction : public AnyAction {
protected:
    T data_{};

private:
    std::pair<const engine::Type*, void*> Data() override { return {&engine::TypeFor<T>::Get(), &data_}; }
};

}  // namespace game
