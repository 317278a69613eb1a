#include "engine/ui/widgets/Dropdown.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"

namespace engine {
namespace {
constexpr int kAboveAll = 20000;
}

void Dropdown::OnCreated() {
    if (line) line->SetActive(false);
    if (panel) panel->SetActive(false);
    Show();
}
void Dropdown::OnDisabled() {
    Close();
    Control::OnDisabled();
}

void Dropdown::Show() {
    const bool known = value_ >= 0 && value_ < static_cast<int>(options.size());
    if (label) label->text = known ? options[static_cast<std::size_t>(value_)] : "";
}
void Dropdown::SetSilently(int value) {
    value_ = std::clamp(value, 0, std::max(0, static_cast<int>(options.size()) - 1));
    Show();
}
void Dropdown::Set(int value) {
    const int before = value_;
    SetSilently(value);
    if (value_ != before) changed(value_);
}
void Dropdown::SetOptions(std::vector<std::string> all) {
    Close();
    options = std::move(all);
    SetSilently(value_);
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (!Usable()) return;
    if (IsOpen()) Close();
    else Open();
}
void Dropdown::Open() {
    if (IsOpen() || !panel || !line || options.empty()) return;
    auto& canvas = panel->GetOrAdd<Canvas>();  // over whatever comes later
    canvas.sorts = true;
    const Canvas* below = Canvas::Of(Owner());
    canvas.SetSortingLayer(below ? below->SortingLayer() : canvas.SortingLayer());
    canvas.sortingOrder = kAboveAll;
    panel->SetActive(true);
    TheInput().AnswerBackKey({this, &Dropdown::CloseByBackKey});
    for (std::size_t i = 0; i < options.size(); ++i) {
        const int value = static_cast<int>(i);
        Entity& one = Copy(*line, line->Parent());
        if (const Entity* text = one.Find("Text")) text->Get<Label>()->text = options[i];
        if (Entity* chosen = one.Find("Chosen")) chosen->SetActive(value == value_);
        one.GetOrAdd<Button>().clicked += {*this, [this, value] { Choose(value); }};
        one.SetActive(true);
        lines_.emplace_back(one);
    }
}
void Dropdown::Close() {
    if (!IsOpen()) return;
    for (const Ref<Entity>& one : std::exchange(lines_, {})) {
        if (one) Destroy(*one);
    }
    if (panel) panel->SetActive(false);
}
bool Dropdown::CloseByBackKey() {
    const bool wasOpen = IsOpen();
    Close();
    return wasOpen;
}
void Dropdown::Choose(int value) {
    const Ref<Dropdown> alive = this;
    Set(value);
    if (alive) Close();
}

void Dropdown::OnFrame() {  // a tap elsewhere closes it
    if (!IsOpen()) return;
    for (const Touch& touch : TheInput().Touches()) {
        const auto hits = [&](const Entity& e) {
            return RectBox::Need(e).Area().Contains(Canvas::PointOn(e, touch.position));
        };
        if (touch.phase == TouchPhase::Began && !hits(Owner()) && !hits(*panel)) return Close();
    }
}

}  // namespace engine
