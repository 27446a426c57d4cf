#include "scene_assets.h"

#include "background_jobs.h"
#include "headwear.h"
#include "page_kind_scope.h"
#include "picture_cache.h"
#include "prerender.h"
#include "thread_pool.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

static std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = char(std::tolower(c));
    return lower;
}

SceneAssets::SceneAssets(Painter& painterToUse, float pixelsPerUnitToUse)
    : painter(painterToUse),
      pixelsPerUnit(pixelsPerUnitToUse),
      effects(painterToUse.folder + "/effects"),
      poseCache(painterToUse) {
    s_current = this;
    const auto paint = [&](const std::string& shapes) {
        const std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 72 12'>" + shapes + "</svg>";
        const Raster raster = Raster::FromSvg(svg, int(std::lround(0.45f * pixelsPerUnit)));
        return painter.Add(raster.pixels.data(), raster.width, raster.height, {72, 12});
    };
    const auto fill = [&](const std::string& colour, const std::string& light) {
        return paint("<rect x='2.4' y='2.4' width='67.2' height='7.2' rx='3.6' fill='" + colour +
                     "'/><rect x='4' y='2.8' width='64' height='2.6' rx='1.3' fill='" + light + "'/>");
    };
    healthBar = {paint("<rect width='72' height='12' rx='6' fill='#2b1a12'/>"), fill("#6cc832", "#b4ee7a"),
                 fill("#e0452f", "#ff9a7a")};
}

SceneAssets::~SceneAssets() {
    BackgroundJobs::Get().CancelPending();  // jobs use the painter
    s_current = nullptr;
    for (const auto& [key, scenePicture] : m_pictures) painter.Free(scenePicture->picture);
    for (const Picture& picture : {healthBar.frame, healthBar.ownFill, healthBar.enemyFill}) painter.Free(picture);
}

float SceneAssets::UnitScale(std::string_view name) {
    const std::string lower = Lower(name);
    if (lower.starts_with("figures/")) return 0.7f / 204;  // the height of a soldier, in the scene and in its file
    return 1 / (lower.starts_with("effects/") ? kEffectUnits : kPictureUnits);
}

std::string SceneAssets::PathOf(std::string_view name) const { return painter.folder + "/" + Lower(name) + ".svg"; }

static std::vector<Raster> PaintParts(const PictureCache& cache, const std::string& text, float pixelsPerUnit) {
    if (text.empty()) return {};
    return cache.Get("parts" + text, pixelsPerUnit, [&] { return Figure::Paint(text, pixelsPerUnit); });
}

SceneAssets::FigureSource SceneAssets::ReadFigure(const std::string& name, float size) const {
    const std::string text = Headwear::ReadFigure(painter.folder, Lower(name));
    return {text, PaintParts(painter.Cache(), text, UnitScale(name) * size * pixelsPerUnit)};
}

static void PrerenderFigure(const std::string& name, float size, bool canWait) {
    const SceneAssets& assets = *SceneAssets::Get();
    const float pixelsPerUnit = SceneAssets::UnitScale(name) * size * assets.pixelsPerUnit;
    BackgroundJobs::Get().Post(
        [file = Lower(name), pixelsPerUnit, &painter = assets.painter]() -> BackgroundJobs::Completion {
            PaintParts(painter.Cache(), Headwear::ReadFigure(painter.folder, file), pixelsPerUnit);
            return {};
        },
        canWait);
}

void Prerender::PaintFigures(const std::vector<std::string>& figures, float size) {
    for (const std::string& figure : figures) PrerenderFigure(figure, size, false);
}

void Prerender::PaintEffects() {
    constexpr int kEndId = 1000;
    const EffectTable& effects = SceneAssets::Get()->effects;
    for (int id = 0; id < kEndId; ++id)
        for (const EffectConfig* config : {effects.FindEffect(id), effects.FindMissile(id)})
            if (config)
                for (const std::string& picture : config->pictures)
                    if (!picture.empty()) PrerenderFigure(picture, config->scale, true);
}

std::shared_ptr<Figure> SceneAssets::MakeFigure(const std::string& name, float size, FigureSource source) {
    if (source.rasters.empty()) {
        LogError("no figure: " + name);
        return nullptr;
    }
    const auto figure = std::make_shared<Figure>(painter, std::move(source.rasters), source.text,
                                                 UnitScale(name) * size * pixelsPerUnit);
    const std::filesystem::path file = PathOf(Headwear::NameWithout(name));
    const std::string clips = (file.parent_path() / "clips/").string();
    const std::string motionName = figure->MotionSource().empty() ? file.stem().string() : figure->MotionSource();
    figure->AddMotions(MotionsOf(clips + figure->BodyPlan() + ".xml"));
    if (motionName != figure->BodyPlan()) figure->AddMotions(MotionsOf(clips + motionName + ".xml"));
    return figure;
}

const Motions& SceneAssets::MotionsOf(const std::string& file) {
    const auto found = m_motions.find(file);
    return found != m_motions.end() ? found->second : m_motions[file] = ReadMotions(file);
}

std::shared_ptr<Figure> SceneAssets::FindFigure(std::string_view name, float size) {
    const Key key{name, int(std::lround(size * 100))};
    const auto found = m_figures.find(key);
    if (found != m_figures.end()) return found->second;
    return m_figures[key] = MakeFigure(key.first, size, ReadFigure(key.first, size));
}

void SceneAssets::PreloadFigures(const std::vector<std::string>& names) {
    std::vector<std::string> missing;
    for (const std::string& name : names)
        if (!m_figures.count({name, 100}) && std::find(missing.begin(), missing.end(), name) == missing.end())
            missing.push_back(name);
    std::vector<FigureSource> sources(missing.size());
    ThreadPool().RunParallel(int(missing.size()), [&](int i) { sources[i] = ReadFigure(missing[i], 1); });
    for (size_t i = 0; i < missing.size(); ++i)
        m_figures[{missing[i], 100}] = MakeFigure(missing[i], 1, std::move(sources[i]));
}

// Returns the share of the usual resolution that a file asks for. Pictures that cover the whole map need less.
static float DetailOf(std::string_view svg) {
    constexpr std::string_view kAttribute = "data-detail=\"";
    const size_t at = svg.find(kAttribute);
    return at == svg.npos ? 1 : std::strtof(&svg[at + kAttribute.size()], nullptr);
}

std::shared_ptr<const ScenePicture> SceneAssets::FindPicture(std::string_view name, float size) {
    const Key key{name, int(std::lround(size * 100))};
    const auto found = m_pictures.find(key);
    if (found != m_pictures.end()) return found->second;
    const PageKindScope pageKind(PageKindScope::SCENE);
    const std::string svg = ReadFile(PathOf(name));
    ScenePicture scenePicture{
        painter.Load(Lower(name) + ".svg", UnitScale(name) * size * pixelsPerUnit * DetailOf(svg)), SvgCorner(svg), {}};
    scenePicture.to = scenePicture.from + scenePicture.picture.size;
    return m_pictures[key] = std::make_shared<const ScenePicture>(scenePicture);
}

void SceneAssets::FreeUnused() {
    poseCache.Clear();  // its keys contain the addresses of figures
    std::erase_if(m_figures, [](const auto& entry) { return entry.second.use_count() <= 1; });
    std::erase_if(m_pictures, [&](const auto& entry) {
        if (entry.second.use_count() > 1) return false;
        painter.Free(entry.second->picture);
        return true;
    });
    PageKindScope::hasFreedMany = true;
}
