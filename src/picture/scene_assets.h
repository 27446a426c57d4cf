#pragma once
#include "effect_table.h"
#include "figure.h"
#include "pose_cache.h"

// A picture that stands on its zero point or foot.
struct ScenePicture {
    Picture picture;
    Vec2 from, to;  // its corners, in units of the file, downwards; seen from the foot
};

// All pictures of the scene that are in use, by their path below the art folder: "Figures/orc". One at a time.
class SceneAssets {
public:
    SceneAssets(Painter& painter, float pixelsPerUnit = 80);  // they get soft where the view is closer
    ~SceneAssets();
    static SceneAssets* Get() { return s_current; }  // none where nothing is drawn, as in tests of the rules

    std::shared_ptr<Figure> FindFigure(std::string_view name, float size = 1);  // none, with a log line
    std::shared_ptr<const ScenePicture> FindPicture(std::string_view name, float size = 1);
    void PreloadFigures(const std::vector<std::string>& figures);  // on all cores
    void FreeUnused();
    static float UnitScale(std::string_view name);  // scene units for each unit of the file

    Painter& painter;
    const float pixelsPerUnit;
    const EffectTable effects;
    struct HealthBarPictures {
        Picture frame, ownFill, enemyFill;
    } healthBar;  // of health
    PoseCache poseCache;

private:
    using Key = std::pair<std::string, int>;  // the size in percent
    struct FigureSource {
        std::string text;
        std::vector<Raster> rasters;
    };
    std::string PathOf(std::string_view name) const;
    FigureSource ReadFigure(const std::string& name, float size) const;
    std::shared_ptr<Figure> MakeFigure(const std::string& name, float size, FigureSource source);
    const Motions& MotionsOf(const std::string& file);

    std::map<Key, std::shared_ptr<Figure>> m_figures;
    std::map<Key, std::shared_ptr<const ScenePicture>> m_pictures;
    std::map<std::string, Motions> m_motions;
    static inline SceneAssets* s_current = nullptr;
};
