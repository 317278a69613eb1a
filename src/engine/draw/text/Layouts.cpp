#include "engine/draw/text/Layouts.h"

#include <pango/pangocairo.h>

#include <future>

#include "engine/base/PerRun.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/text/TextStyle.h"
#include "engine/scene/StartUp.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {

using Layout = std::shared_ptr<PangoLayout>;

PerRun<std::shared_future<Layout>> first;

Layout MakeLayout() {
    PangoFontMap* fonts = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    PangoContext* context = pango_font_map_create_context(fonts);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);  // letters keep their shape at every size
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
    Layout layout(pango_layout_new(context), [](PangoLayout* one) { g_object_unref(one); });
    g_object_unref(context);
    g_object_unref(fonts);
    return layout;
}

void OpenFont(PangoLayout& layout, int weight) {
    PangoFontDescription* font = FontOf(TextStyle().font, weight);
    pango_layout_set_font_description(&layout, font);
    pango_layout_set_text(&layout, "A", 1);
    pango_layout_get_extents(&layout, nullptr, nullptr);
    pango_font_description_free(font);
}

void MakeFirst() {
    if (!TheGpu().Ready()) return;  // most runs without a window show no text
    const auto made = std::make_shared<std::promise<Layout>>();
    *first = made->get_future();
    TheWorkers().Run([made] {
        const Layout layout = MakeLayout();
        for (const int weight : {TextStyle().weight, 700, 800})  // those of the game's styles
            OpenFont(*layout, weight);
        made->set_value(layout);
    });
}
AT_LOAD(AtStart(StartPhase::BeforeSplash, &MakeFirst));

}  // namespace

Layout TakeLayout() {
    const auto ready = std::exchange(*first, {});
    return ready.valid() ? ready.get() : MakeLayout();
}

PangoFontDescription* FontOf(const std::string& families, int weight) {
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, families.c_str());
    pango_font_description_set_weight(font, static_cast<PangoWeight>(weight));
    pango_font_description_set_absolute_size(font, std::lround(kSetSize * PANGO_SCALE));
    return font;
}

}  // namespace engine
