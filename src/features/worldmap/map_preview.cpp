#include "map_preview.h"

#include "picture/background_jobs.h"
#include "picture/ground.h"
#include "picture/map_painting.h"
#include "picture/scene_assets.h"
#include "ui/picture_loading.h"

REGISTER_COMPONENT(MapPreview)

struct MapPreview::PaintedMap {
    struct Tile {
        Picture picture;
        Vec2 from, to;  // upper left and lower right in the map's units
    };
    Painter& painter;  // outlives the scene
    std::shared_ptr<MapLayout> layout;
    std::unique_ptr<MapPainting> painting;  // null once the tiles are uploaded
    std::vector<Tile> tiles;

    PaintedMap(Painter& p, std::shared_ptr<MapLayout> l) : painter(p), layout(std::move(l)) {}
    ~PaintedMap() {
        for (const Tile& tile : tiles) painter.Free(tile.picture);
    }
    void UploadTiles() {
        for (const MapPainting::Tile& tile : painting->Tiles())
            tiles.push_back({painter.Add(tile.raster.pixels.data(), tile.raster.width, tile.raster.height,
                                         {tile.to.x - tile.from.x, tile.from.y - tile.to.y}),
                             tile.from, tile.to});
        painting = nullptr;
    }
};

void MapPreview::Show(const std::string& map) {
    m_painted = nullptr;
    const Node* scene = World::Get().templates.Get(map);
    const Ground* ground = scene ? scene->Get<Ground>() : nullptr;
    if (!ground) return;
    Painter& painter = Ui::Get().painter;
    m_painted = std::make_shared<PaintedMap>(
        painter, std::make_shared<MapLayout>(painter.folder + "/maps", ground->map, ground->theme));
    m_painted->layout->paintsAllItems = true;  // some indoor maps consist of items on a plain ground
}

void MapPreview::Draw(const LayoutFrame& frame) {
    if (!m_painted) return;
    const Vec2 available = frame.high - frame.low, size = m_painted->layout->size;
    const float scale = std::min(available.x / size.x, available.y / size.y);
    Painter& painter = m_painted->painter;
    if (m_painted->tiles.empty()) {
        auto& painting = m_painted->painting;
        if (!painting)
            painting = std::make_unique<MapPainting>(m_painted->layout, scale * Ui::Get().Scale(), painter.Cache());
        if (painting->Progress() < 1 && !BackgroundJobs::isSynchronous) {
            PictureLoading::isPictureMissing = true;
            return;
        }
        painting->Wait();
        m_painted->UploadTiles();
    }
    const auto toPixel = [&, middle = (frame.low + frame.high) * 0.5f](float x, float y) {
        return frame.ToPixel(middle + Vec2{x, y} * scale);
    };
    // The painting is larger than the map, so it must be clipped.
    painter.PushClip(frame.ToPixel({frame.low.x, frame.high.y}), frame.ToPixel({frame.high.x, frame.low.y}));
    for (const auto& [picture, from, to] : m_painted->tiles)
        painter.Draw(picture,
                     {toPixel(from.x, from.y), toPixel(to.x, from.y), toPixel(to.x, to.y), toPixel(from.x, to.y)},
                     Faded({}, frame.alpha));
    painter.PopClip();
}
