#pragma once
#include "engine/base/types/Any.h"

namespace game {

struct ValidationResult {
    bool IsValid = true;
    std::string ErrorMessage;
    engine::Any Context;  // what failed
    static ValidationResult Success() { return {}; }
    static ValidationResult Fail(std::string error, engine::Any context = {}) {
        return {false, std::move(error), std::move(context)};
    }
};

// One check in a chain, which ends at the first that fails: a.SetNext(b).SetNext(c); a.Validate(songs)
template <class T>
class Validator {
public:
    virtual ~Validator() = default;
    virtual ValidationResult Validate(const T& input) {
        ValidationResult result = DoValidate(input);
        return result.IsValid && next_ ? next_->Validate(input) : result;
    }
    Validator& SetNext(Validator& next) {
        next_ = &next;
        return next;
    }

protected:
    virtual ValidationResult DoValidate(const T& input) = 0;

private:
    Validator* next_ = nullptr;
};

// Links them in this order and answers the first; null when there is none.
template <class T>
Validator<T>* BuildChain(const std::vector<Validator<T>*>& validators) {
    for (std::size_t i = 1; i < validators.size(); ++i) validators[i - 1]->SetNext(*validators[i]);
    return validators.empty() ? nullptr : validators.front();
}
template <class T, class... Others>
Validator<T>& Chain(Validator<T>& first, Others&... others) {
    return *BuildChain<T>({&first, &others...});
}

}  // namespace game
