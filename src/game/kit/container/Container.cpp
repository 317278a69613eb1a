#include "game/kit/container/Container.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/kit/container/Injected.h"

namespace game {

NotRegistered::NotRegistered(TypeId type) : std::runtime_error("nothing is registered as " + std::string(type.name)) {}

Container::Container(std::shared_ptr<Container> parent, std::deque<Registration> registrations,
                     std::vector<Callback> disposed)
    : parent_(std::move(parent)), registrations_(std::move(registrations)), disposed_(std::move(disposed)) {
    places_.reserve(registrations_.size() * 2);
    for (const Registration& one : registrations_) {
        if (one.faces.empty()) places_[{one.self.type, one.key}].push_back({&one, one.self.cast});
        for (const auto& face : one.faces) places_[{face.type, one.key}].push_back({&one, face.cast});
    }
}

Container::~Container() {
    Dispose();
    while (!made_.empty()) {
        const std::shared_ptr<void> last = std::move(made_.back().second);
        made_.pop_back();
    }
}

void Container::Dispose() {
    if (std::exchange(isDisposed_, true)) return;
    const auto safely = [](auto action) {
        try {
            action();
        } catch (const std::exception& e) { engine::LogError(std::string("while a scope ends: ") + e.what()); }
    };
    for (const Callback& callback : disposed_) safely([&] { callback(*this); });
    for (std::size_t i = made_.size(); i-- > 0;) {
        const auto [registration, object] = made_[i];
        if (registration->dispose) safely([&] { registration->dispose(object.get()); });
    }
}

void* Container::Find(TypeId type, const Key& key) {
    for (Container* home = this; home; home = home->Parent()) {
        const auto found = home->places_.find({type, key});
        if (found != home->places_.end()) return Get(found->second.back(), *home);
    }
    return nullptr;
}

void Container::FindAll(TypeId type, engine::FunctionRef<void(void*)> take) {
    for (Container* home = this; home; home = home->Parent()) {
        const auto found = home->places_.find({type, {}});
        if (found == home->places_.end()) continue;
        for (const Entry& entry : found->second) {
            if (void* one = Get(entry, *home)) take(one);
        }
    }
}

void* Container::Get(const Entry& entry, Container& home) {
    Container& maker = entry.registration->lifetime == Lifetime::Singleton ? home : *this;
    void* object = maker.Make(*entry.registration);
    return object ? entry.cast(object) : nullptr;
}

void* Container::Make(const Registration& registration) {
    const auto known = shared_.find(&registration);
    if (known != shared_.end()) return known->second;

    if (std::find(making_.begin(), making_.end(), &registration) != making_.end()) {
        throw std::logic_error(std::string(registration.type.name) + " needs itself to be made");
    }
    making_.push_back(&registration);
    struct Over {
        std::vector<const Registration*>& making;
        ~Over() { making.pop_back(); }
    } over{making_};
    std::shared_ptr<void> made = registration.make(*this, registration);
    void* object = made.get();
    if (made.use_count() > 0) made_.emplace_back(&registration, std::move(made));
    if (registration.lifetime != Lifetime::Transient) shared_.emplace(&registration, object);
    return object;
}

void Container::Inject(engine::Component& component) {
    if (auto* injected = dynamic_cast<IInjected*>(&component)) injected->Inject(*this);
}
void Container::Inject(engine::Entity& tree) {
    for (IInjected* injected : tree.GetAll<IInjected>()) injected->Inject(*this);
    for (engine::Entity* child : tree.Children()) {
        if (!child->Get<ISupplier>()) Inject(*child);
    }
}
engine::Entity& Container::Instantiate(const engine::Entity& source, engine::Entity* parent) {
    return engine::TheWorld().Copy(source, parent, [this](engine::Entity& copy) {
        if (!copy.Get<ISupplier>()) Inject(copy);
    });
}

void Container::MakeEntryPoints() {
    for (const Registration& one : registrations_) {
        if (!one.isEntryPoint) continue;
        void* made = Make(one);
        if (one.start) starting_.emplace_back(&one, made);
    }
}
void Container::StartEntryPoints() {
    for (const auto& [registration, object] : std::exchange(starting_, {})) {
        try {
            registration->start(object);
        } catch (const std::exception& e) {
            engine::LogError("start of " + std::string(registration->type.name) + ": " + e.what());
        }
    }
}

}  // namespace game
