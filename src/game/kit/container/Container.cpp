/*
 * Makes services on demand from registrations and keeps those it owns until the container is
 * destroyed. A lookup walks from this container up through its parents: Find stops at the first
 * match, FindAll gathers from every level. Get picks the container that makes the object, and Make
 * creates it or returns the shared one. MakeEntryPoints has to run before StartEntryPoints, which
 * starts what the former collected. The destructor calls Dispose before it releases the objects.
 */
#include "game/kit/container/Container.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/kit/container/Injected.h"

namespace game {

NotRegistered::NotRegistered(TypeId type) : std::runtime_error("nothing is registered as " + std::string(type.name)) {}

Container::Container(std::shared_ptr<Container> parent, Registrations registrations, std::vector<Callback> disposed)
    : parent_(std::move(parent)), registrations_(std::move(registrations)), disposed_(std::move(disposed)) {
    entries_.reserve(registrations_.size());
    for (const auto& one : registrations_) {
        if (one->faces.empty()) entries_.push_back({one->self.type, one->self.cast, one.get()});
        for (const auto& face : one->faces) entries_.push_back({face.type, face.cast, one.get()});
    }
    // Sorted by hash for the binary search in EntriesFor. The sort must be stable: Find and
    // FindAll rely on registration order among entries of one type.
    std::ranges::stable_sort(entries_, {}, [](const Entry& entry) { return entry.type.hash; });
}

Container::~Container() {
    Dispose();
    // Newest first, so an object goes before the dependencies that were made for it. It leaves the
    // list before its destructor runs at the end of the pass.
    while (!made_.empty()) {
        const std::shared_ptr<void> last = std::move(made_.back().second);
        made_.pop_back();
    }
}

void Container::Dispose() {
    // Set before anything runs, so a callback that calls Dispose again returns at once, as does
    // the destructor after an earlier Dispose.
    if (std::exchange(isDisposed_, true)) return;
    const auto safely = [](auto action) {
        try {
            action();
        } catch (const std::exception& e) { engine::LogError(std::string("while a scope ends: ") + e.what()); }
    };
    for (const Callback& callback : disposed_) safely([&] { callback(*this); });
    for (std::size_t i = made_.size(); i-- > 0;) {
        // Copied, and reached by index, because a dispose function that resolves something may
        // grow made_ and move its elements.
        const auto [registration, object] = made_[i];
        if (registration->dispose) safely([&] { registration->dispose(object.get()); });
    }
}

engine::Table<Container::Entry> Container::EntriesFor(TypeId type) const {
    const auto [first, last] =
        std::ranges::equal_range(entries_, type.hash, {}, [](const Entry& entry) { return entry.type.hash; });
    return {std::to_address(first), static_cast<std::size_t>(last - first)};
}

void* Container::Find(TypeId type, const Key& key) {
    if (type == TypeIdOf<Container>()) return this;  // a constructor may ask for the container itself
    for (Container* home = this; home; home = home->Parent()) {
        const engine::Table<Entry> entries = home->EntriesFor(type);
        // Backwards, so the last registration wins: of A and then B under the same type and key, B
        // is returned. A match here also hides those of the parents.
        for (std::size_t i = entries.size(); i-- > 0;) {
            if (entries[i].registration->key == key) return Get(entries[i], *home);
        }
    }
    return nullptr;
}

void Container::FindAll(TypeId type, engine::FunctionRef<void(void*)> take) {
    for (Container* home = this; home; home = home->Parent()) {
        for (const Entry& entry : home->EntriesFor(type)) {
            // Those registered under a key are left out; they are reached only through Find with
            // that key.
            if (entry.registration->key != Key()) continue;
            if (void* one = Get(entry, *home)) take(one);
        }
    }
}

void* Container::Get(const Entry& entry, Container& home) {
    // A singleton is made where it is registered, so child containers share it and its
    // dependencies are resolved from there. Otherwise the asking container makes the object and
    // keeps it.
    Container& maker = entry.registration->lifetime == Lifetime::Singleton ? home : *this;
    void* object = maker.Make(*entry.registration);
    return object ? entry.cast(object) : nullptr;
}

void* Container::Make(const Registration& registration) {
    // Compared by registration, not by type, so a service with several faces is still one object.
    const auto known = std::ranges::find(shared_, &registration, &std::pair<const Registration*, void*>::first);
    if (known != shared_.end()) return known->second;

    // If A needs B and B needs A, making_ holds A and B when A is asked for again, and this throws
    // instead of recursing without end.
    if (std::find(making_.begin(), making_.end(), &registration) != making_.end()) {
        throw std::logic_error(std::string(registration.type.name) + " needs itself to be made");
    }
    making_.push_back(&registration);
    // Takes the entry off also when make throws, so a later attempt is not mistaken for a cycle.
    struct Over {
        std::vector<const Registration*>& making;
        ~Over() { making.pop_back(); }
    } over{making_};
    std::shared_ptr<void> made = registration.make(*this, registration);
    void* object = made.get();
    // A use count of zero means the pointer owns nothing; such an object is neither disposed nor
    // released here.
    if (made.use_count() > 0) made_.emplace_back(&registration, std::move(made));
    if (registration.lifetime != Lifetime::Transient) shared_.emplace_back(&registration, object);
    return object;
}

void Container::Inject(engine::Component& component) {
    if (auto* injected = dynamic_cast<IInjected*>(&component)) injected->Inject(*this);
}
void Container::Inject(engine::Entity& tree) {
    for (IInjected* injected : tree.GetAll<IInjected>()) injected->Inject(*this);
    for (engine::Entity* child : tree.Children()) {
        // A child with its own supplier is passed over together with everything below it.
        if (!child->Get<ISupplier>()) Inject(*child);
    }
}
engine::Entity& Container::Instantiate(const engine::Entity& source, engine::Entity* parent) {
    return engine::TheWorld().Copy(source, parent, [this](engine::Entity& copy) {
        // Inject checks only the children for a supplier, so the root of the copy is checked here.
        if (!copy.Get<ISupplier>()) Inject(copy);
    });
}

void Container::MakeEntryPoints() {
    for (const auto& one : registrations_) {
        if (!one->isEntryPoint) continue;
        void* made = Make(*one);
        // Only collected here, so that no entry point starts before all of them are made.
        if (one->start) starting_.emplace_back(one.get(), made);
    }
}
void Container::StartEntryPoints() {
    // Emptied first, so a second call does not start them again; a start that throws a standard
    // exception is logged and the rest still run.
    for (const auto& [registration, object] : std::exchange(starting_, {})) {
        try {
            registration->start(object);
        } catch (const std::exception& e) {
            engine::LogError("start of " + std::string(registration->type.name) + ": " + e.what());
        }
    }
}

}  // namespace game
