#!/usr/bin/env python3
"""Writes the game's configuration documents from the tables below, trucks.py and times.json.

    python3 make.py           then run the tests of the content, and let the careers be played (README.md)
    python3 make.py --check   writes nothing; fails when a document was edited by hand

Edit this file, never the .json files that it writes. Amounts: Silver is cash.
"""
import functools, json, math, pathlib, sys
import looks, trucks
from times import TIMES, seconds
from trucks import COMPONENTS, RARITIES, TRAILERS, TRUCKS

HERE = pathlib.Path(__file__).parent
CONFIG = HERE.parents[1] / 'content/config'
DIALOGS = HERE.parent / 'texts/dialogs.json'
TIERS = [1, 2, 3, 4, 5]
APP = 'com.velmora.drayline'        # the application's identifier; fixed products begin with it


def tier_name(tier): return f'TIER_{tier}'


# ---------------------------------------------------------------- the levers of the economy, by tier

WIN = {1: 600, 2: 1100, 3: 2000, 4: 3300, 5: 5000}                     # cash of the best series race
PAY = {'Story': 1.8, 'Ladder': 1.2, 'Series': (.5, .75, 1.1)}           # times WIN; bosses twice a story race
BOSS_GOLD = 5                                                          # times the tier
FIRST_LEVEL = {1: 700, 2: 1150, 3: 2750, 4: 5450, 5: 8300}             # cash of level 1 of a component
LEVEL_PRICES = [1, 2, 4, 7, 10]                                        # times FIRST_LEVEL
LEVEL_GOLD = [10, 20, 40, 80, 160]                                     # tier 1; half as much again with every tier
TRUCK_CASH = {1: 2200, 2: 4500, 3: 12000, 4: 30000, 5: 55000}          # the cheapest truck of the tier
TRUCK_GOLD = {1: 40, 2: 90, 3: 200, 4: 420, 5: 850}
DEARER = [1, 1.15, 1.35, 1.6, 1.9]                                     # the five trucks of a tier, slowest first
TRUCK_MINUTES = {1: 5, 2: 5, 3: 10, 4: 15, 5: 20}                      # delivery for cash
# Delivery of the levels 1 to 5. What would take less than two minutes comes at once: a window that only says "free" is in the way.
UPGRADE_MINUTES = {1: (0, 0, 2.5, 5, 10), 2: (0, 0, 3, 6, 12), 3: (0, 0, 3, 7, 14), 4: (0, 0, 4, 8, 16), 5: (0, 2.5, 5, 10, 20)}
# How many levels a sensible player has bought when the tier's boss falls (of 35). The rivals of the tier are built along this way.
BOSS_LEVELS = {1: 18, 2: 24, 3: 27, 4: 26, 5: 26}
FUEL = 30                                                              # a full tank. A race takes 1 or 2 and lasts longer than a unit needs to come back
LADDER_RACES = {1: 12, 2: 30, 3: 50, 4: 70, 5: 80}                     # what they do not pay of a tier is earned in series races, again and again

# ---------------------------------------------------------------- the races

TRACKS = {1: ['Farm_Day', 'Arizona_Day', 'Scrapyard_Day'], 2: ['Port_Night', 'Farm_Night', 'Arizona_Night'],
          3: ['Port_Day', 'Port_Night', 'Scrapyard_SunLow'], 4: ['Arizona_Day', 'Arizona_Night', 'Scrapyard_Day'],
          5: ['Festival_Day', 'Festival_Night', 'Port_Night']}
LENGTHS = {1: [201, 402], 2: [402], 3: [402, 804], 4: [402, 804], 5: [804, 1609]}
# Four racers and the boss with their trucks; the order is the order of the career.
TEAMS = {
    1: [('Ivan', 'T1_Stannard_A_line'), ('Peggy', 'T1_Grendal_G63'), ('Lonnie', 'T1_Fairhaul_C12'), ('Mateo', 'T1_Kesterwood_K20'), ('Hank', 'T1_Norvane_Drovere')],
    2: [('Anna', 'T2_Fairhaul_D12'), ('Tucker', 'T2_Kesterwood_K61'), ('Marlene', 'T2_Pellbrook_P38'), ('Ossie', 'T2_West-Horn_W57'), ('Roscoe', 'T2_Grendal_G66')],
    3: [('Priya', 'T3_Fairhaul_Meridian'), ('Bruno', 'T3_Grendal_G63'), ('Wilma', 'T3_Stannard_A_line'), ('Cato', 'T3_Kesterwood_K61'), ('Salome', 'T3_West_Horn_W48')],
    4: [('Jonah', 'T4_Norvane_Drover'), ('Dakota', 'T4_Pellbrook_P38'), ('Greta', 'T4_Fairhaul_D12'), ('Thabo', 'T4_Kesterwood_K61'), ('Viggo', 'T4_West_Horn_W48')],
    5: [('Elias', 'T5_Macklin_M71'), ('Noor', 'T5_Pellbrook_P56'), ('Rafael', 'T5_Macklin_Colossus'), ('Birdie', 'T5_Valdern_V9'), ('Regina', 'T5_Hotrod_Red')],
}
# Drivers of no team, who turn up in every ladder and in the tournaments: their pace there, see rivals().
FREE_DRIVERS = [('Diesel Dan', .2), ('Tarmac Tess', .05), ('Gravel Kid', 1.6), ('Flatbed Fay', .5), ('Big Walt', .95), ('Clutch Clara', .4),
                ('Oily Olga', .3), ('Mudflap Mo', .65), ('Rusty Ron', 2.2), ('Torque Tina', 0.03), ('Sunday Sven', 1.25), ('Nine Gear Nell', .12)]
ALL_TRACKS = ['Farm_Day', 'Port_Night', 'Arizona_Day', 'Scrapyard_SunLow', 'Festival_Night', 'Port_Day', 'Farm_Night', 'Scrapyard_Day', 'Arizona_Night', 'Festival_Day']


@functools.cache
def sensible_way(key, distance):
    """Levels after 0, 1, ... 35 purchases when each buys the most time for its money."""
    levels, way = dict.fromkeys(COMPONENTS, 0), []
    while True:
        way.append(dict(levels))
        now = seconds('player', key, distance, levels)
        value = {c: (now - seconds('player', key, distance, levels | {c: levels[c] + 1})) / LEVEL_PRICES[levels[c]]
                 for c in COMPONENTS if levels[c] < 5}
        if not value:
            return way
        levels[max(value, key=value.get)] += 1


def player_seconds(tier, distance, bought):
    """What an average driver needs after that many purchases (also a broken number) with one of the tier's two cheapest trucks."""
    def one(key):
        way, low = sensible_way(key, distance), int(bought)
        a, b = (seconds('player', key, distance, way[min(35, n)]) for n in (low, low + 1))
        return a + (b - a) * (bought - low) + TIMES[key]['lost']
    keys = [row['key'] for row in TRUCKS if row['tier'] == tier][:2]
    return sum(map(one, keys)) / 2


def bought_for(tier, share):
    """Purchases (a broken number) after that share of the money that the way to the tier's boss costs.

    Late levels cost many times the first ones: races that were spread by purchases would all be won in the tier's first days.
    """
    key = next(row['key'] for row in TRUCKS if row['tier'] == tier)
    spent = [sum(sum(LEVEL_PRICES[:n]) for n in levels.values()) for levels in sensible_way(key, 402)]
    money = share * spent[BOSS_LEVELS[tier]]
    low = max(n for n in range(35) if spent[n] <= money)
    return low + (money - spent[low]) / (spent[low + 1] - spent[low])


def rival_levels(key, distance, target):
    """The evenest set of levels with which the scripted opponent needs about this time."""
    best = None
    for levels in sensible_way(key, distance):
        for c in [None] + COMPONENTS:
            for step in ((0,) if c is None else (-1, 1)):
                tried = dict(levels) if c is None else levels | {c: levels[c] + step}
                if all(0 <= n <= 5 for n in tried.values()):
                    miss = abs(seconds('rival', key, distance, tried) - target) + .01 * (max(tried.values()) - min(tried.values()))
                    if best is None or miss < best[0]:
                        best = miss, tried
    return {c: n for c, n in best[1].items() if n}


def opponent(key, levels, stars=1):
    return {'ConfigKey': key, 'PrefabName': key, 'Stars': stars, 'Upgrades': levels, 'Items': [], 'PaintType': 'Default', 'PaintIndex': 0,
            'PaintColor': 0, 'Customizations': {}, 'Decals': []}


def race(uid, tier, racer, key, number, fuel, bought, reward, lock='', lead=0.0, distance=0, track=''):
    """bought: strength as purchases of a sensible player; lead: seconds that the rival gives away."""
    distance = distance or LENGTHS[tier][number % len(LENGTHS[tier])]
    levels = rival_levels(key, distance, player_seconds(tier, distance, bought) + lead)
    return {'UID': uid, 'Tier': tier_name(tier), 'Racer': racer, 'Fuel': fuel, 'Reward': {k: int(round(v, -1)) if k == 'Silver' else v for k, v in reward.items() if v},
            'SceneName': track or TRACKS[tier][number % 3], 'Distance': distance, 'StoryLock': lock, 'Truck': opponent(key, levels) | looks.of(racer, key, PAINTS)}


def ladder_rival(tier, rung, distance, target):
    """Who waits on a rung, in which truck and where: one of the team on every fourth, at home; between them the free drivers, anywhere."""
    if rung % 4 == 0:
        return *TEAMS[tier][(rung // 4 + 1) % 4], TRACKS[tier][rung // 4 % 3]
    turn = rung - rung // 4 - 1
    keys = [row['key'] for row in TRUCKS if row['tier'] == tier and truck_data(row)['isPaintable']]
    miss = lambda key: abs(seconds('rival', key, distance, rival_levels(key, distance, target)) - target)
    # Not every truck can be as slow as the first rungs or as fast as the last.
    fitting = [key for key in keys if miss(key) < .04] or [min(keys, key=miss)]
    return FREE_DRIVERS[(turn + 5 * tier) % 12][0], fitting[(turn + turn // 12) % len(fitting)], ALL_TRACKS[(turn + 2 * tier - 2) % 10]


def races():
    story, ladder, series = [], [], []
    for t in TIERS:
        team, top = TEAMS[t], BOSS_LEVELS[t]
        for n in range(9):
            racer, key = team[4] if n == 8 else team[n % 4]
            boss = n == 8
            # The boss drives at home, over the long distance, and wants one purchase more than a sensible player has at that moment. Ivan wins the first meeting: it leads to nitrous.
            bought = top + 1 if boss else 5.5 if (t, n) == (1, 0) else top * (.08 + .86 * n / 8) if t == 1 else bought_for(t, .015 + .8 * (n / 7) ** 1.5)
            pay = round(WIN[t] * PAY['Story'] * (2 if boss else .8 + .05 * n))
            story.append(race(f'Tier{t}_{n}', t, racer, key, 9 if boss else n, 2, bought, {'Silver': pay, 'Gold': BOSS_GOLD * t if boss else 0}, lead=0 if boss else .11))
        for n in range(LADDER_RACES[t]):
            height = n / (LADDER_RACES[t] - 1)
            bought = top * (.05 + .9 * height) if t == 1 else bought_for(t, .005 + .995 * height ** 1.15)
            # After a rung that takes all that the player has come three on which to enjoy it.
            lead = .2 if t == 1 or n % 4 == 3 else .7
            distance = LENGTHS[t][(n + n // 4 * (t > 1)) % len(LENGTHS[t])]
            racer, key, track = ladder_rival(t, n, distance, player_seconds(t, distance, bought) + lead)
            ladder.append(race(f'Ladder{t}_{n}', t, racer, key, n, 1, bought, {'Silver': WIN[t] * PAY['Ladder'] * (.75 + .44 * height)}, '', lead, distance, track))
        # The career introduces Ivan as the man to beat, so the first lesson goes on with the rival whom the player has met.
        first, last = (team[2], team[0]) if t == 1 else (team[0], team[2])
        for n, (racer, bought, lock) in enumerate(((first, 0, ''), (team[1], top * .4, f'Tier{t}_2'), (last, top * .8, f'Tier{t}_5'))):
            series.append(race(f'Series{t}_{n}', t, *racer, n, 1, bought, {'Silver': WIN[t] * PAY['Series'][n]}, lock, (1, .65, .6)[n], 804 if t > 3 else 402))
    return story, ladder, series


def scripted(uid, scene, distance, racer, mine, theirs, my_level, their_level):
    """A race in given trucks, each with the same level of all components."""
    row = {'RaceUID': uid, 'SceneName': scene, 'Distance': distance}
    for side, name, key, level in (('Player', '', mine, my_level), ('Opponent', racer, theirs, their_level)):
        row |= {side + 'Racer': name, side + 'Truck': key, side + 'TruckPrefab': key, side + 'Stars': 1} | {side + c: level for c in COMPONENTS}
    return row


# ---------------------------------------------------------------- trucks, shop, parts

ON_SALE = [row for row in TRUCKS if TRUCKS.index(row) < 25]
BOSSES = {'T1_West_Horn_Sport': 'sport', 'T1_West-Horn_W57_Urban': 'urban', 'T2_Fairhaul_A9_Schemes': 'schemes', 'T3_Kesterwood_K61_RedDragon': 'red_dragon',
          'T4_Grendal_G66_Dragon_blue': 'dragon_blue', 'T4_Grendal_G66_Dragon_brown': 'dragon_brown', 'T4_West-Horn_W57_Sentinel': 'sentinel',
          'T4_Kesterwood_K20_DesertSunset': 'desert_sunset'}
ROULETTE = 'T5_Pellbrook_P36_Night_Defender'
CHEST_STARS = {'T2_Stannard_A_line': 2, 'T3_Fairhaul_C12': 2, 'T4_Grendal_G63': 3, 'T5_Kesterwood_K80': 3}
# On a boss day the player is lent the look of the first row on sale of the boss's brand, so that row must be of the boss's tier.
# These go first; they are the cheapest of their tiers, so the store keeps its order.
FIRST_OF_BRAND = ['T2_Fairhaul_D12', 'T3_Fairhaul_Meridian', 'T3_Grendal_G63', 'T4_Norvane_Drover', 'T4_Pellbrook_P38']
BRANDS = ['Grendal', 'Fairhaul', 'Norvane', 'Kesterwood', 'Pellbrook', 'Stannard', 'West-Horn', 'Macklin', 'Valdern']


def item_id(brand, component, rarity): return f'{brand}_{component.capitalize()}_{rarity}'


def shop_rows():
    rows = []
    for row in TRUCKS:
        key, tier = row['key'], row['tier']
        shop = {'ConfigKey': key, 'PrefabName': key, 'ShopId': 'truck_' + key, 'Silver': 0, 'Gold': 0, 'Stars': CHEST_STARS.get(key, 1), 'IsForNewUser': False, 'Source': ''}
        if row in ON_SALE:
            place = [r['key'] for r in ON_SALE if r['tier'] == tier].index(key)
            new = tier == 1 and place < 2
            shop |= {'Silver': 0 if new else int(round(TRUCK_CASH[tier] * DEARER[place], -2)), 'Gold': TRUCK_GOLD[tier] if new else round(TRUCK_GOLD[tier] * DEARER[place]), 'IsForNewUser': new}
        elif key in BOSSES:
            shop |= {'Stars': 2, 'Source': 'highstakes'}
        else:
            shop |= {'Stars': 3, 'Source': 'halloween2021'} if key == ROULETTE else {'Source': 'container'}
        rows.append(shop)
    return sorted(rows, key=lambda shop: shop['ConfigKey'] not in FIRST_OF_BRAND)


def truck_data(row):
    key = row['key']
    free = not (key in BOSSES or key == ROULETTE or row in TRAILERS)
    return {'Name': row['name'], 'PrefabName': key, 'ConfigKey': key, 'isPaintable': free, 'isCustomizable': free, 'isHighStakesFree': row in ON_SALE,
            'isSpecial': key in BOSSES or row in TRAILERS, 'isTrailer': row not in TRAILERS and key != 'T5_Hotrod_Red',    # 'can pull one'
            'isHighStakesBoss': key in BOSSES}


def slots():
    """Entry L-1: slots at level L as [uncommon, rare, epic]. Stars add one uncommon slot from the start."""
    plan = [[1, 0, 0], [1, 1, 0], [2, 1, 0], [2, 1, 1], [2, 2, 1]]
    return [{'Component': c, 'Tier': tier_name(t), 'Stars': stars, 'SlotsByLevels': [[u + (stars > 1), r, e] for u, r, e in plan]}
            for t in TIERS for stars in (1, 2, 3) for c in COMPONENTS]


# ---------------------------------------------------------------- paints

# Type, cash of a colour in tier-free money, then colours: name, RGB; optional second RGB = rim.
PAINTS = {
    'Atlas':           (400, 'Red c8201c, Blue_Navy 1c3f7a, Yellow e8b21a, Jade 1f7a4c, Ochre b5651d, Custom ffffff'),
    'AtlasGray':       (400, 'Heavy 3b3f44, Steel 7d848c, Rhino 59605f, Sand a79f8d, Quartz c9c6bf, Jet 1b1d20'),
    'Metallic':        (900, 'Ruby 8e1626, Sapphire 1b4fa0, Gold c89b3c, Malachite 14694f, Copper a8572e, Custom d0d4d8'),
    'GrayMetallic':    (900, 'Duon 6a7078, Brass 9a8a5c, Stealth 2c3036, Arctic c4ccd3, Bronze 7a6248, Soldier 565b4c'),
    'Satin':           (1200, 'Cherry 7c1a2b, Cobalt 24468f, Olivine 6a7338, Royal 4a2f7d, Cinnabar b8432a, Custom 8c9096'),
    'Fluorescent':     (1500, 'Lime a6f01e, Punch ff2f6d, Merigold ff9d0a, Topaz 19d3f2, Violet b13cff, Custom f4ff2e'),
    'Military':        (700, 'Special_Forces 4b5238, Desert b59c6e, Marine 2f4650, Sandstorm 9c8a68, Air_Force 6d7f8c, Special_Ops 2a2d2b'),
    'Polarized':       (2500, 'Amethyst 5a2a8c 18c0a8, Azurite 1440a0 c040ff, Fluorite 1f8a6a ffd040, Garnet 8a1030 ff9030, Maya 1878b8 f05090, Rutile 6a3010 60d0ff'),
    'Pastel':          (600, 'Rose e8a7b0, Apatite a5d4cf, Honey ecd08c, Serpentine b4cfa0, Sodalite a9b9de, Custom e6dccb'),
    'Steel':           (1800, 'Steel a9b0b7, Bronze 9c7b52, Copper b46e4a, Gold d2b25e, Azurite 7c93ab, Jet 4a4d52'),
    'Carbon':          (2000, 'Jet 24262a, Garnet 4a1620, Blue_Navy 16263f, Malachite 15352b, Brass 5a4c28, Steel 5c6168'),
    'CarbonVarnished': (2400, 'Jet 1a1c20, Ruby 6a0f20, Ultramarine 101f66, Jade 0d4a34, Merigold 8a5208, Custom 303338'),
    'Paint':           (300, 'Red b8241f, Yellow e0a818, Cobalt 27549c, Olivine 5f7a35, Quartz ece8df, Custom ffffff'),
}
GLOWS, GLOSSY = {'Fluorescent': .35}, {'Metallic', 'GrayMetallic', 'Polarized', 'CarbonVarnished', 'Steel'}


def colour(text, alpha=1, share=1):
    r, g, b = (round(int(text[i:i + 2], 16) / 255 * share, 3) for i in (0, 2, 4))
    return {'r': r, 'g': g, 'b': b, 'a': alpha}


def paints():
    result = {}
    for kind, (_, colours) in PAINTS.items():
        entries = []
        for place, words in enumerate(c.split() for c in colours.split(', ')):
            name, rgb, rim = words[0], words[1], words[2] if len(words) > 2 else 'ffffff'
            glow = GLOWS.get(kind, 0)
            entries.append({'Priority': place, 'AlbedoMap': f'paint_{kind.lower()}', 'ColorName': name, 'AlbedoColor': colour(rgb), 'EmissionColor': colour(rgb, glow and 1, glow),
                            'IsFresnelEnabled': kind in GLOSSY, 'FresnelColor': colour(rim), 'FresnelPower': 3 if kind == 'Polarized' else 7})
        result[kind] = {'Material': f'paint_{kind.lower()}', 'List': entries}
    return {'SharedPaints': {'dictionary': result}}


# ---------------------------------------------------------------- config.json

def config():
    cars = {}
    for row in TRUCKS + TRAILERS:
        info = trucks.car_info(row)
        cars[row['key']] = info | {'BasePerformanceIndex': TIMES.get(row['key'], {}).get('index', 0)}
    sound = lambda scene: {'Port_Day': 'AmbientPortLoop', 'Port_Night': 'AmbientPortNightLoop', 'Farm_Day': 'AmbientFarmLoop', 'Farm_Night': 'AmbientFarmNightLoop'}.get(scene, 'AmbientLoop')
    scenes = ['Arizona_Day', 'Arizona_Night', 'Farm_Day', 'Farm_Night', 'Festival_Day', 'Festival_Night', 'Port_Day', 'Port_Night', 'Scrapyard_Day', 'Scrapyard_SunLow', 'Festival']
    ranges = lambda easy, even, hard: {'DifferenceForEasy': easy, 'DifferenceForChallenging': even, 'DifferenceForHard': hard}
    return {
        'CarGearLightInfo': trucks.LIGHTS,
        'UpgradesVisibleRanges': visible_ranges(cars),
        # A point of the index is worth .02 s in tiers 1, 2 and 5, .01 in tier 3, .03 in tier 4. Rivals hardly make mistakes, so a race
        # between equals is hard: it is an even one where the player's truck makes up for what a person loses.
        'TierDifficultyRanges': {'dictionary': {'TIER_1': ranges(22, 0, -30), 'TIER_2': ranges(24, 2, -25), 'TIER_3': ranges(45, 10, -35),
                                                'TIER_4': ranges(14, 2, -12), 'TIER_5': ranges(16, 3, -14)}},
        'DifficultyRanges': ranges(30, 0, -40),
        'CurrencyRanges': {'Cash': [0, 3000, 12000, 40000, 120000, 400000], 'Gold': [0, 25, 100, 400, 1200, 4000]},
        'Levels': [{'SceneName': s, 'IsTruckNightLightsOn': s.endswith(('Night', 'SunLow')), 'AmbientType': sound(s)} for s in scenes],
        'Items': {'dictionary': {c: {'dictionary': {r: trucks.part(c, r) for r in RARITIES}} for c in COMPONENTS}},
        'Dialogs': json.loads(DIALOGS.read_text(encoding='utf-8')),
        'MaxDecalLayerCount': 16,
        'Cars': {'dictionary': cars},
    }


def visible_ranges(cars):
    """The bars reach from the weakest stock truck to the best one with everything bought."""
    def ends(value, change, step):
        stock = [value(car) for car in cars.values()]
        full = [value(car) + sum(change(car, level) for levels in car['Components']['dictionary'].values() for level in levels['List']) for car in cars.values()]
        low, high = min(stock + full), max(stock + full)
        return {'minimum': math.floor(low * .8 / step) * step, 'maximum': math.ceil(high * 1.02 / step) * step}
    return {'Power': {'minimum': 300, 'maximum': math.ceil(max(c['FlyWheelPower'] for c in cars.values()) * 1.45 / 500) * 500},
            'Grip': ends(lambda c: c['BaseTyreDInfo']['TireTorqueGripMax'], lambda c, u: u.get('GripDifference', 0), 500),
            'ShiftTime': ends(lambda c: c['BaseGearBoxInfo']['ClutchDelay'], lambda c, u: u.get('GearShiftTimeDifference', 0), 50),
            'Weight': ends(lambda c: c['BaseChassisInfo']['CosmeticMass'] or c['BaseChassisInfo']['Mass'], lambda c, u: u.get('WeightDifference', 0), 500)}


# ---------------------------------------------------------------- additional-config.json

def products():
    row = lambda suffix, **grants: {'ID': f'{APP}.{suffix}', 'Silver': 0, 'Gold': 0, 'OfferId': '', 'PrefabName': '', 'ConfigKey': '', 'Stars': 0, 'SlotPart': []} | grants
    truck = lambda key, stars: {'PrefabName': key, 'ConfigKey': key, 'Stars': stars}
    sizes = ['handful', 'pocket', 'stack', 'load', 'stash', 'truck']
    result = [row(size + 'ofcash', Silver=n) for size, n in zip(sizes, (5000, 15000, 40000, 100000, 220000, 500000))]
    result += [row(size + 'ofgold', Gold=n) for size, n in zip(sizes, (50, 120, 350, 900, 2200, 5000))]
    result += [row('highstakes_' + suffix, **truck(key, 2)) for key, suffix in BOSSES.items()]
    result += [row('goldsafe'),
               row('offer_starter2', OfferId='starter2', Gold=120, Silver=10000, SlotPart=[item_id(brand, *part) for brand in ('Fairhaul', 'Grendal') for part in (('ENGINE', 'Rare'), ('TYRES', 'Rare'), ('NITROUS', 'Epic'))]),
               row('offer_longrider', OfferId='longrider', Gold=50, Silver=20000, **truck('T3_Grendal_G63', 2)),
               row('offer_coldfront', OfferId='coldfront', Gold=100, Silver=50000, **truck('T4_Pellbrook_P38', 2)),
               row('offer_warhead', OfferId='warhead', Gold=100, **truck('T5_Macklin_Colossus', 2)),
               row('offer_anvil', OfferId='anvil', Gold=100, **truck('T5_Macklin_M71', 2)),
               row('offer_needle', OfferId='needle', Gold=100, **truck('T5_Valdern_V9', 2))]
    return result


def additional_config():
    story, ladder, series = races()
    empty = {'Items': [], 'Gold': 0, 'Silver': 0, 'Fuel': 0, 'Exp': 0, 'Halloween2021Chips': 0, 'Trucks': []}
    gift = lambda number, key, stars: {'Id': f'{key}_{number}', 'ChestsToOpen': number, 'Reward': {'Truck': opponent(key, {}, stars)}}
    prizes = lambda t: [(1, {'Gold': 10 * t, 'epic': 1}), (2, {'Gold': 6 * t, 'rare': 1}), (3, {'rare': 1}), (10, {'Silver': WIN[t], 'uncommon': 1}), (50, {'Silver': WIN[t] // 2})]
    pairs = [('T1_Bulwark', 'T1_Marshal_Police'), ('T1_Pellbrook_1949', 'T1_Cardale_1948'), ('T1_Talvik_Cab', 'T1_Fenwick_F-Cab_2018'), ('T1_Pumper_Fire', 'T1_Ladder_II_Fire')]
    festival = [(201, 0, 0), (402, 1, 0), (402, 1, 1), (804, 2, 1), (201, 2, 2), (402, 3, 2), (804, 3, 3), (402, 3, 3)]
    return {
        'Rank': {'RankK': 100},
        'Fuel': {'FuelMax': FUEL, 'FuelDelta': 1, 'FuelDeltaTime': 120, 'FuelRefuelGoldCost': 10, 'FuelRefuelAdsCount': 10},
        'ABTests': {'AdChestDisable': False},
        'Globals': {
            'TruckSellSilverBase': 1000, 'ItemFitSilverBase': 100, 'ItemUnfitGoldBase': 1, 'HighStakesFuel': 2, 'DailyTournamentFuel': 2, 'ZorereRadu2021Fuel': 1, 'RewardSilver': 800,
            'AdsMaxRaceReward': 3000, 'AdsRewardInitial': 200, 'AdsRewardPerRank': 100, 'AdsRankDivider': 2, 'AdsRankOffset': 1,
            'GoldChestPrice': 150, 'SilverChestPrice': 60, 'ItemsChestPrice': 20, 'NicknameChangeGold': 20, 'TuneGoldCoeff': 0,
            'DeliveryPriceGoldForMinute': 1, 'DeliveryFreeTime': 120, 'DeliveryDecreaseTimeWithAd': 600, 'TruckDecalBaseSilverCost': 150},
        'Trucks': [{'ConfigKey': r['key'], 'Tier': tier_name(r['tier']), 'Brand': r['brand']} for r in TRUCKS + TRAILERS],
        'TrucksData': [truck_data(r) for r in TRUCKS + TRAILERS],
        'ShopTrucks': shop_rows(),
        'TruckUpgrades': [{'ComponentType': c, 'Tier': tier_name(t), 'Silver': [int(round(FIRST_LEVEL[t] * p, -1)) for p in LEVEL_PRICES],
                           'Gold': [round(g * 1.5 ** (t - 1)) for g in LEVEL_GOLD]} for t in TIERS for c in COMPONENTS],
        'TrucksTimers': [{'Tier': tier_name(t), 'TruckDelivery': TRUCK_MINUTES[t] * 60, 'UpgradeLevels': [int(m * 60) for m in UPGRADE_MINUTES[t]]} for t in TIERS],
        'Story': story, 'Ladder': ladder, 'Series': series,
        'Tutorial': [scripted('FirstRace', 'Farm_Day', 201, 'Lonnie', 'T1_Grendal_G63', 'T1_Stannard_A_line', 1, 0),
                     scripted('DailyRace', 'Festival_Day', 402, 'Duke', 'T1_Fairhaul_C12', 'T1_Fairhaul_C12', 2, 1)],     # the trucks change daily
        'ZorereRadu2021Races': [scripted(f'Festival_{n}', ('Festival_Day', 'Festival_Night')[n % 2], distance, 'Duke', pairs[n % 4][0], pairs[n % 4][0], mine, theirs)
                                for n, (distance, mine, theirs) in enumerate(festival)],
        'ZorereRadu2021Rewards': [{'RacesToWin': wins, 'Reward': empty | prize} for wins, prize in (
            (1, {'Silver': 2000}), (2, {'Items': [item_id('Stannard', 'ENGINE', 'Rare')]}), (3, {'Gold': 40}), (4, {'Trucks': [opponent('T1_Bulwark', {}, 2)]}))],
        'DailyTournamentsRewards': [{'Tier': tier_name(t), 'Position': place, 'Reward': {'Gold': 0, 'Silver': 0, 'uncommon': 0, 'rare': 0, 'epic': 0} | prize}
                                    for t in TIERS for place, prize in prizes(t)],
        'Halloween2021RollPrices': [{'Amount': 1, 'Chips': 10}, {'Amount': 5, 'Chips': 45}],
        'Halloween2021ChipsPrices': [{'Gold': 35, 'Chips': 10}, {'Gold': 330, 'Chips': 100}, {'Gold': 900, 'Chips': 300}],
        'LoyaltySilverChestTrucksRewards': [gift(5, 'T2_Stannard_A_line', 2), gift(15, 'T3_Fairhaul_C12', 2), gift(30, 'T4_Grendal_G63', 3)],
        'LoyaltyGoldChestTrucksRewards': [gift(5, 'T3_Fairhaul_C12', 3), gift(15, 'T4_Grendal_G63', 3), gift(30, 'T5_Kesterwood_K80', 3)],
        'Slots': slots(),
        'Items': [{'ItemId': item_id(b, c, r), 'Brand': b, 'Component': c, 'Rarity': r} for b in BRANDS for c in COMPONENTS for r in RARITIES],
        'TunePrices': [{'Component': part, 'BasePrice': price} for part, price in (('Bumper', 400), ('Lights', 250), ('Tubes', 200), ('Mirrors', 200), ('Cabine', 500), ('Wheels', 300))],
        'PaintCost': [{'PaintType': kind, 'PaintIndex': n, 'Silver': price, 'Gold': 0} for kind, (price, colours) in PAINTS.items() for n in range(len(colours.split(', ')))],
        # The last wheels of the show trucks cost gold.
        'CustomizationPrice': [{'PrefabName': r['key'], 'Type': 'Wheels', 'Position': 3, 'Gold': 15, 'Silver': 0} for r in ON_SALE if r['tier'] == 5],
        'IAP': products(),
        'Avatars': [{'ItemName': f'avatar_free_{n}', 'TierForUnlock': 0} for n in range(1, 7)] + [{'ItemName': kind + '_free', 'TierForUnlock': 0} for kind in ('frame', 'badge')]
                   + [{'ItemName': name.format(t), 'TierForUnlock': t} for t in TIERS for name in ('avatar_tier{}_1', 'avatar_tier{}_2', 'frame_tier{}', 'badge_tier{}')],
    }


# ---------------------------------------------------------------- the asset tables

# Middle and size of each panel on the map of 1920 x 1080, the name, then the marks; pixels from the upper left.
# A mark with its plate takes 270 x 210. The roads of content/parts/RaceSelectionMapWorldObject.xml lead through the marks.
MAP = {
    1: ((280, 600), (500, 760), (290, 408), {'Career': (285, 765), 'Ladder': (320, 560), 'Series': (138, 465), 'Tournament': (120, 925)}),
    2: ((680, 520), (560, 760), (600, 810), {'Career': (600, 515), 'Ladder': (860, 620), 'Series': (810, 360), 'Tournament': (510, 290)}),
    3: ((1190, 300), (560, 480), (1090, 160), {'Career': (1110, 300), 'Ladder': (860, 150), 'Series': (1325, 150), 'Tournament': (1320, 410)}),
    4: ((1200, 790), (520, 460), (1090, 650), {'Career': (1270, 670), 'Ladder': (1060, 830), 'Series': (1345, 880), 'Tournament': (790, 925)}),
    5: ((1690, 520), (420, 760), (1590, 300), {'Career': (1690, 431), 'Ladder': (1570, 640), 'Series': (1775, 790), 'Tournament': (1785, 190)}),
}
TEAM_NAMES = {1: 'Dust Line', 2: 'Night Freight', 3: 'Dock Nine', 4: 'Red Mesa', 5: 'Chrome Court'}
TIER_COLOURS = {1: (.73, .06, .06), 2: (.8, .64, .03), 3: (.1, .6, .75), 4: (.27, .6, .03), 5: (.04, .66, .59)}


def tiers():
    point = lambda x, y: {'x': x, 'y': y}
    result = {'UNKNOWN': {'Name': '', 'TierColor': {'r': 1, 'g': 1, 'b': 1, 'a': 1}, 'Visible': False, 'ShowOpponentTeam': False, 'AnchoredPosition': point(0, 0), 'Size': point(0, 0),
                          'TierNameAnchoredPosition': point(0, 0), 'TruckSoundsSet': 'Set1', 'Marks': []}}
    for t, ((x, y), size, name, marks) in MAP.items():
        inside = lambda place: point(place[0] - x, y - place[1])
        pictures = {'Career': f'team_tier_{t}', 'Ladder': 'icon_star_truck', 'Series': 'series_rookie', 'Tournament': 'cup_gold'}
        result[tier_name(t)] = {
            'Name': TEAM_NAMES[t], 'TierColor': dict(zip('rgba', TIER_COLOURS[t] + (1,))), 'Visible': True, 'ShowOpponentTeam': True,
            'AnchoredPosition': point(x - 960, 540 - y), 'Size': point(*size), 'TierNameAnchoredPosition': inside(name),
            'TruckSoundsSet': 'Set1' if t < 3 else 'Set2' if t < 5 else 'SetSnow',
            'Marks': [{'LevelType': kind, 'AnchoredPosition': inside(place), 'SkipCompleted': kind in ('Career', 'Ladder'), 'ShowProgressBar': kind in ('Career', 'Ladder'),
                       'Visible': True, 'IsMainIcon': kind == 'Career', 'PrimaryImageDirectLink': pictures[kind]} for kind, place in marks.items()]}
    return {'TierConfig': {'dictionary': result}}


def offers():
    """Banners are 1824 x 640: quiet on the left for the title, dark on the right for the contents, the truck between. Pixels from the middle."""
    point = lambda x, y: {'x': x, 'y': y}
    def offer(name, banner, carousel, truck='', second='', third='', picture=None):
        sprite = 'Sprites/Offers/' + (picture or name)
        return {'OfferId': name, 'BannerTemplate': banner, 'SharedBannerWith': {'SecondOfferId': second, 'ThirdOfferId': third}, 'BannerShowSound': 'DefaultOfferWindowShow',
                'BannerImageSprite': sprite, 'BannerImageFullscreenSprite': sprite, 'BannerRewardsInfoPosition': point(690, 40), 'BannerTruckInfoPosition': point(-550, -10),
                'BannerTruckLogoPosition': point(-180, 140), 'BannerLimitationPosition': point(690, 250), 'CarouselTemplate': carousel, 'CarouselImageSprite': sprite,
                'CarouselImagePosition': point(0, 0), 'CarouselImageSize': point(1824, 640), 'CarouselRewardsInfoPosition': point(690, 40), 'CarouselTruckInfoPosition': point(-550, -10),
                'CarouselTruckParticlesPosition': point(70, -240), 'CarouselTruckName': truck and 'TruckNames/' + truck}
    return {'OffersClientData': [
        offer('starter2', 'StarterPackOffer', 'StarterPackOffer'),
        offer('longrider', 'TruckOffer', 'TruckOfferWithBackground', 'T3_Grendal_G63'),
        offer('coldfront', 'TruckOfferWithPurchase', 'TruckOffer', 'T4_Pellbrook_P38'),
        offer('warhead', 'TripleFive', 'TruckOfferWithoutBackground', 'T5_Macklin_Colossus', 'anvil', 'needle'),
        offer('anvil', 'TripleFive', 'TruckOfferWithoutBackground', 'T5_Macklin_M71', 'warhead', 'needle'),
        offer('needle', 'TripleFive', 'TruckOfferWithoutBackground', 'T5_Valdern_V9', 'warhead', 'anvil')]}


# ---------------------------------------------------------------- what the local server reads

def new_player():
    """The start profile. Gold pays a first truck and the first nitrous level, exactly: so the tutorial cannot stall."""
    reward = lambda **given: {'Gold': 0, 'Silver': 0, 'uncommon': 0, 'rare': 0, 'epic': 0, 'Trucks': []} | given
    return {
        'Gold': TRUCK_GOLD[1] + LEVEL_GOLD[0], 'Silver': 0, 'Exp': 0, 'RankRewarded': 0, 'TutorialStep': 0, 'SelectedTruckId': '', 'Nickname': '',
        'Fuel': {'Count': FUEL, 'Next': 0, 'NextAdAvailable': 0}, 'Trucks': [], 'Items': [], 'MailBox': [], 'Offers': [], 'FreeChestNext': 0, 'AdChestNext': 0,
        'Progress': [{'Tier': t, 'StoryUID': f'Tier{t}_0', 'LadderUID': f'Ladder{t}_0'} for t in TIERS],
        'DailyReward': {'DayIndex': 0, 'Available': True, 'List': [reward(Silver=500), reward(Gold=5), reward(uncommon=1), reward(Silver=1000), reward(Gold=10), reward(rare=1),
                                                                   reward(Trucks=[opponent('T2_Stannard_A_line', {}, 2)])]},
        'Safe': {'Current': 0, 'Max': 50, 'IapID': f'{APP}.goldsafe', 'CanBuy': False, 'IsActive': False},
        'Avatar': {'Face': 'avatar_free_1', 'Frame': 'frame_free', 'Badge': 'badge_free'},
        'Events': {'Halloween2021Event': roulette(reward), 'ZorereRadu2021': {'EventID': '', 'RacesWon': 0, 'StartTime': 0, 'FinishTime': 0}},
        # Not part of the profile: what the first free chest holds. The part is for the brand of the selected truck.
        'FirstFreeChest': {'Silver': 400, 'Component': 'NITROUS', 'Rarity': 'Uncommon'},
        'FirstDeliverySeconds': 60,
    }


def roulette(reward):
    """Twelve cells, and three stages; the last is the truck that only the wheel has.
    Its fifty spins cost, less the gold that they bring, what a truck of tier 5 costs in the store."""
    cells = [reward(Silver=500), reward(uncommon=1), reward(Gold=5), reward(Silver=1500), reward(rare=1), reward(Silver=750),
             reward(uncommon=2), reward(Gold=15), reward(Silver=3000), reward(epic=1), reward(Silver=1000), reward(Gold=50)]
    stages = ((10, reward(rare=2)), (25, reward(Gold=60, epic=1)), (50, reward(Trucks=[opponent(ROULETTE, {}, 3)])))
    return {'Chips': 0, 'SpinsMade': 0, 'StartTime': 0, 'CooldownTime': 0, 'FinishTime': 0, 'AdNext': 0, 'Prizes': cells,
            'GuaranteedPrizes': [{'Spin': spin, 'Reward': prize} for spin, prize in stages]}


def letters():
    letter = lambda title, kind, important, **contains: {'Title': title, 'Text': title + 'Text', 'Type': kind, 'PicUrl': '', 'Important': important, 'AffectedTruckList': [],
                                                         'Contains': {'Items': [], 'Gold': 0, 'Silver': 0, 'Trucks': []} | contains}
    return {'Welcome': letter('Welcome', 'Info', True, Silver=1000), 'Gift': letter('Gift', 'Info', False, Gold=20, Items=[item_id('Fairhaul', 'TYRES', 'Rare')]),
            'Update': letter('Update', 'Update', True, Gold=10), 'Repair': letter('Repair', 'Info', False, Silver=1500), 'Prize': letter('Prize', 'Info', False, Gold=10),
            # The backend puts the earned stages in.
            'Wheel': {key: value for key, value in letter('Wheel', 'Info', True).items() if key != 'Contains'}}


def codes():
    return [{'Code': 'HAULER2024', 'Letter': 'Gift', 'LastDay': '2035-12-31'}]


def rivals():
    """Pace: 0 is the player's truck driven without a fault, 1 with late shifts. Trucks: the favourite first, then any allowed one."""
    result = []
    for n, (name, pace) in enumerate(FREE_DRIVERS):
        favourites = {tier_name(t): [r['key'] for r in ON_SALE if r['tier'] == t][(n + t) % 5] for t in TIERS}
        key = 'rival_' + name.lower().replace(' ', '_')
        result.append({'Id': key, 'Name': name, 'Pace': pace,
                       'Avatar': {'Face': key, 'Frame': 'frame_free' if n % 3 else f'frame_tier{n // 3 + 1}', 'Badge': 'badge_free' if n % 4 else f'badge_tier{n // 4 + 1}'},
                       'Trucks': favourites})
    return result


# ---------------------------------------------------------------- writing

def text(value, indent=0, width=190):
    """JSON that people can read: whatever fits stays on one line."""
    line = json.dumps(value, ensure_ascii=False)
    if len(line) + indent <= width or not isinstance(value, (dict, list)) or not value:
        return line
    pad = ' ' * (indent + 1)
    if isinstance(value, dict):
        return '{\n' + ',\n'.join(f'{pad}{json.dumps(k)}: {text(v, indent + 1, width)}' for k, v in value.items()) + '\n' + ' ' * indent + '}'
    return '[\n' + ',\n'.join(pad + text(v, indent + 1, width) for v in value) + '\n' + ' ' * indent + ']'


def main():
    documents = {'config': config, 'additional-config': additional_config, 'tiers': tiers, 'paints': paints, 'offers': offers,
                 'new-player': new_player, 'letters': letters, 'codes': codes, 'rivals': rivals}
    written = {CONFIG / f'{name}.json': text(build()) + '\n' for name, build in documents.items()}
    if '--check' in sys.argv:
        edited = [file.name for file, content in written.items() if file.read_text(encoding='utf-8') != content]
        sys.exit(f'{", ".join(edited)}: not what art/balance/make.py writes. Change its tables and run it.' if edited else 0)
    for file, content in written.items():
        file.write_text(content, encoding='utf-8', newline='\n')
    print(len(documents), 'documents written')


if __name__ == '__main__':
    main()
