#pragma once
#include "effect_table.h"
#include "figure.h"
#include "pose_cache.h"

// A picture with an origin: its foot point, or the file's zero point.
struct ScenePicture {
    Picture picture;
    Vec2 from, to;  // its corners relative to the origin, in units of the file, y downwards
};

// Loads and shares the figures and pictures of the scene, by their path in the content folder: "Figures/orc". Only one
// SceneAssets can exist at a time.
class SceneAssets {
public:
    SceneAssets(Painter& painter, float pixelsPerUnit = 80);  // pictures look blurred at a higher zoom
    ~SceneAssets();
    static SceneAssets* Get() { return s_current; }  // null where nothing is drawn, as in tests of game rules

    std::shared_ptr<Figure> FindFigure(std::string_view name, float size = 1);  // logs an error if there is none
    std::shared_ptr<const ScenePicture> FindPicture(std::string_view name, float size = 1);
    void PreloadFigures(const std::vector<std::string>& figures);  // on all cores
    void FreeUnused();
    static float UnitScale(std::string_view name);  // scene units per unit of the file

    Painter& painter;
    float pixelsPerUnit;  // of the pictures that are loaded from now on
    const EffectTable effects;
    struct HealthBarPictures {
        Picture frame, ownFill, enemyFill;
    } healthBar;
    PoseCache poseCache;

private:
    using Key = std::pair<std::string, int>;  // name, and size in percent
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
