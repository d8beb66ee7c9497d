// Runs in the browser, after Leaflet. It adds the vendor's map types and draws an invented town as their tiles.
{
  // The keys are the map types that setMapType accepts, and each needs all five inks.
  const INKS = {
    'standard-day': { ground: '#e9ece8', street: '#ffffff', avenue: '#fbe3b0', park: '#c9e4c5', house: '#dfe2df' },
    'standard-night': { ground: '#1c2530', street: '#2f3c4a', avenue: '#5b5440', park: '#1d3a30', house: '#222d39' },
  }
  const TILE = 256
  /** At this zoom a block is 96 × 64 px; the town keeps its place at every other. */
  const BLOCK_ZOOM = 15

  /** The same number from 0 to 1 for the same block. */
  const luckOf = (column, row) => Math.abs(Math.sin((column % 997) * 127.1 + (row % 991) * 311.7) * 43758.5) % 1

  // Draws one tile from its coordinates alone. At zoom 15 the scale is 1, at 16 it is 2 and a
  // block measures 192 × 128 px. Below zoom 12 it stays at 1/8, so that a tile never has to hold
  // blocks smaller than 12 × 8 px.
  function drawTile({ x, y, z }, inks) {
    const tile = Object.assign(document.createElement('canvas'), { width: TILE, height: TILE })
    const pen = tile.getContext('2d')
    const fill = (fillStyle, ...box) => Object.assign(pen, { fillStyle }).fillRect(...box)
    const scale = 2 ** (Math.max(z, BLOCK_ZOOM - 3) - BLOCK_ZOOM)
    const [width, height, street] = [96 * scale, 64 * scale, Math.max(1, 5 * scale)]

    const blocks = []
    // Starts with the block that reaches over the tile's edge. At zoom 15 tile x=1 begins at 256
    // px, so its first column is 2, drawn from -64. The neighbouring tile draws the same block
    // with the same luck, and the two halves meet.
    for (let column = Math.floor((x * TILE) / width); column * width < (x + 1) * TILE; column++) {
      for (let row = Math.floor((y * TILE) / height); row * height < (y + 1) * TILE; row++) {
        blocks.push({ column, row, left: column * width - x * TILE, top: row * height - y * TILE })
      }
    }
    // Later fills cover earlier ones: ground, lanes, streets, then avenues. Luck 0.7 puts an extra
    // lane at 0.4 of the width; from 0.85 up the left street is left out.
    for (const { column, row, left, top } of blocks) {
      const luck = luckOf(column, row)
      fill(luck < 0.08 ? inks.park : luck < 0.4 ? inks.house : inks.ground, left, top, width, height)
      if (luck > 0.55) fill(inks.street, left + width * (luck - 0.3), top, street / 2, height)
      if (luck < 0.85) fill(inks.street, left, top, street, height)
      fill(inks.street, left, top, width, street)
      if (column % 5 === 0) fill(inks.avenue, left, top, street * 2, height)
      if (row % 6 === 0) fill(inks.avenue, left, top, width, street * 2)
    }
    return tile
  }

  L.Map.include({
    setMapType(type) {
      const inks = INKS[type]
      // Without this, each change of type would lay another layer over the last. A new map has
      // none yet.
      this.drawnTiles?.remove()
      this.drawnTiles = Object.assign(L.gridLayer({ maxZoom: 19 }), { createTile: (at) => drawTile(at, inks) })
      this.drawnTiles.addTo(this)
      this.getContainer().dataset.mapType = type
      this.getContainer().style.background = inks.ground
    },
  })
  L.Map.addInitHook(function () {
    this.attributionControl.setPrefix('نقشهٔ ساختگی')
    this.getContainer().style.fontFamily = 'inherit'
    this.setMapType(this.options.maptype)
  })
  L.Marker.mergeOptions({
    icon: L.divIcon({
      html: '<div style="height:100%;border:3px solid #fff;border-radius:50%;background:#cc4c00;box-shadow:0 1px 4px #0006"></div>',
      className: '',
      iconSize: [20, 20],
    }),
  })
}
