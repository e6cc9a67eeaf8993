#!/usr/bin/env python3
"""Plays the economy with the rules of the local server, from the documents in this folder alone.

    python3 simulate.py           prints the table; ends with 1 if a target is missed
    python3 simulate.py --story   one average player's races, day by day

Ten races a day, one session at the same hour, with fuel, deliveries, chests, challenges, daily race and tournament.
"""
import json, pathlib, random, statistics, sys
from times import TIMES, performance_index, quarter_mile, seconds
from trucks import COMPONENTS, RARITIES

HERE = pathlib.Path(__file__).parent
CONFIG = HERE.parents[1] / 'content/config'
read = lambda name: json.loads((CONFIG / name).read_text(encoding='utf-8'))
ECONOMY, START, RIVALS = read('additional-config.json'), read('new-player.json'), read('rivals.json')
GLOBALS, FUEL = ECONOMY['Globals'], ECONOMY['Fuel']
TIER = {r['ConfigKey']: int(r['Tier'][-1]) for r in ECONOMY['Trucks']}
PRICES = {(r['ComponentType'], int(r['Tier'][-1])): r for r in ECONOMY['TruckUpgrades']}
TIMERS = {int(r['Tier'][-1]): r for r in ECONOMY['TrucksTimers']}
SLOTS = {(r['Component'], int(r['Tier'][-1]), r['Stars']): r['SlotsByLevels'] for r in ECONOMY['Slots']}
SHOP = [r for r in ECONOMY['ShopTrucks'] if r['Silver'] or r['Gold']]
RACES = {kind: {t: [r for r in ECONOMY[kind] if r['Tier'] == f'TIER_{t}'] for t in range(1, 6)} for kind in ('Story', 'Ladder', 'Series')}
FREE_TRUCKS = [r['ConfigKey'] for r in ECONOMY['TrucksData'] if r['isHighStakesFree']]
PRIZES = {t: [r for r in ECONOMY['DailyTournamentsRewards'] if r['Tier'] == f'TIER_{t}'] for t in range(1, 6)}

RACES_A_DAY, SECONDS_A_RACE, DAY = 10, 150, 86400
TARGETS = {2: (20, 35), 3: (70, 110), 4: (160, 240), 5: (300, 420)}     # races until a tier opens, average player
CLOSE = .5
STRANDED = 40                                                           # races in a row without a win: a dead end

# Name, skill, spends gold, spends everything at once
PLAYERS = [('careful', 'careful', True, False), ('average', 'average', True, False), ('bad', 'bad', True, False),
           ('no gold', 'average', False, False), ('all at once', 'average', True, True)]


class Truck:
    def __init__(self, key, stars=1, here=0):
        self.key, self.tier, self.stars, self.here = key, TIER[key], stars, here
        self.levels, self.coming, self.parts = dict.fromkeys(COMPONENTS, 0), {}, {}

    def seconds(self, distance, levels=None):
        gain = sum(TIMES[self.key]['parts'][c][r] * n for (c, r), n in self.parts.items())
        return seconds('player', self.key, distance, levels or self.levels) - gain

    def index(self):
        return performance_index(seconds('index_run', self.key, 402, self.levels))


def rival_seconds(race):
    return seconds('rival', race['Truck']['ConfigKey'], race['Distance'], race['Truck']['Upgrades'])


class Player:
    def __init__(self, skill, gold, at_once, seed):
        self.skill, self.spends_gold, self.at_once, self.luck = skill, gold, at_once, random.Random(seed)
        self.silver, self.gold, self.exp, self.rank = START['Silver'], START['Gold'], 0, 0
        self.fuel, self.next_fuel, self.now, self.chest = FUEL['FuelMax'], 0, 18 * 3600, 0
        self.trucks, self.stock = [], []
        self.won = {'Story': dict.fromkeys(range(1, 6), 0), 'Ladder': dict.fromkeys(range(1, 6), 0)}
        self.races = self.wins = self.close = self.waited = self.losses = self.upgrades = self.first_upgrade = 0
        self.opened, self.series_wins, self.stranded, self.log = {1: (1, 0)}, 0, False, []
        self.spent_today = self.shifts_today = self.wins_today = 0

    @property
    def tier(self):
        return max(self.opened)

    # ---- money

    def earn(self, gold=0, silver=0):
        self.gold, self.silver = self.gold + gold, self.silver + silver

    def gain_exp(self, exp):
        self.exp += exp
        while ECONOMY['Rank']['RankK'] * (self.rank + 1) ** 2 <= self.exp:
            self.rank += 1
            self.earn(25 if self.rank % 5 == 0 else 5, 500 * self.rank)

    def give_parts(self, count, rarity=None):
        for _ in range(count):
            self.stock.append((self.luck.choice(COMPONENTS), rarity or self.luck.choices((0, 1, 2), (75, 20, 5))[0]))

    # ---- garage

    def collect(self):
        for truck in self.trucks:
            for component, when in list(truck.coming.items()):
                if when - self.now < GLOBALS['DeliveryFreeTime']:
                    truck.levels[component] += 1
                    del truck.coming[component]

    def ready(self, tier=None):
        return [t for t in self.trucks if t.here - self.now < GLOBALS['DeliveryFreeTime'] and tier in (None, t.tier)]

    def buy_truck(self, row, gold):
        self.earn(-row['Gold'] if gold else 0, 0 if gold else -row['Silver'])
        self.trucks.append(Truck(row['ConfigKey'], row['Stars'], 0 if gold else self.now + TIMERS[TIER[row['ConfigKey']]]['TruckDelivery']))

    def buy_level(self, truck, component, gold):
        row, level = PRICES[component, truck.tier], truck.levels[component]
        if gold:
            self.gold -= row['Gold'][level]
            truck.levels[component] += 1
        else:
            self.silver -= row['Silver'][level]
            self.spent_today += row['Silver'][level]
            truck.coming[component] = self.now + TIMERS[truck.tier]['UpgradeLevels'][level]
        self.upgrades += 1
        self.first_upgrade = self.first_upgrade or self.races
        self.collect()

    def fit_parts(self):
        """Parts go into the best truck while a slot is free and the price small change."""
        if not self.ready(self.tier):
            return
        truck = max(self.ready(self.tier), key=lambda t: t.index())
        for component, rarity in list(self.stock):
            level, fitted = truck.levels[component], truck.parts.get((component, rarity), 0)
            price = GLOBALS['ItemFitSilverBase'] * (rarity + 1) * (fitted + 1) * truck.tier
            if level and fitted < SLOTS[component, truck.tier, truck.stars][level - 1][rarity] and price * 4 < self.silver:
                self.silver -= price
                truck.parts[component, rarity] = fitted + 1
                self.stock.remove((component, rarity))

    def shop(self):
        self.collect()
        self.fit_parts()
        mine = [t for t in self.trucks if t.tier == self.tier]
        if not mine:
            rows = sorted((r for r in SHOP if TIER[r['ConfigKey']] == self.tier), key=lambda r: r['Silver'] or 1e9)
            for row in rows:
                if self.spends_gold and row['Gold'] and row['Gold'] <= self.gold:
                    return self.buy_truck(row, True)
                if row['Silver'] and row['Silver'] <= self.silver:
                    return self.buy_truck(row, False)
            if not self.at_once:
                return                                                  # saves for it
        truck = max(mine or self.trucks, key=lambda t: t.index())
        if self.at_once:
            return self.spend_all(truck)
        race = self.next_race('Story')
        for _ in range(40):
            if race and self.chance(truck, race) > .7:
                return                                                  # strong enough: keeps the money for the next truck
            levels = {c: n + (c in truck.coming) for c, n in truck.levels.items()}
            distance = race['Distance'] if race else 402
            now = truck.seconds(distance, levels)
            gain = {c: (now - truck.seconds(distance, levels | {c: levels[c] + 1})) / PRICES[c, truck.tier]['Silver'][levels[c]]
                    for c in COMPONENTS if levels[c] < 5 and c not in truck.coming}
            if not gain:
                return
            if self.skill == 'bad' and self.luck.random() < .5:
                best = self.luck.choice(list(gain))                     # does not know what helps
            else:
                best = max(gain, key=gain.get)
            row, level = PRICES[best, truck.tier], truck.levels[best]
            if row['Silver'][level] <= self.silver:
                self.buy_level(truck, best, False)
            elif self.spends_gold and row['Gold'][level] <= self.gold:
                self.buy_level(truck, best, True)
            else:
                return

    def spend_all(self, truck):
        """Every truck, and every level for the best ones, that the money reaches, the dearest first; gold goes into chests."""
        while True:
            for row in SHOP:
                key = row['ConfigKey']
                if TIER[key] <= self.tier and key not in [t.key for t in self.trucks] and row['Silver'] and row['Silver'] <= self.silver:
                    self.buy_truck(row, False)
            top = max(t.tier for t in self.ready())
            reach = [(PRICES[c, t.tier]['Silver'][t.levels[c]], n, c) for n, t in enumerate(self.ready()) for c in COMPONENTS
                     if t.tier == top and t.levels[c] < 5 and c not in t.coming and PRICES[c, t.tier]['Silver'][t.levels[c]] <= self.silver]
            if not reach:
                break
            _, n, component = max(reach)
            self.buy_level(self.ready()[n], component, False)
        while self.gold >= GLOBALS['ItemsChestPrice']:
            self.gold -= GLOBALS['ItemsChestPrice']
            self.give_parts(3)

    # ---- races

    def next_race(self, kind):
        rows, done = RACES[kind][self.tier], self.won[kind][self.tier]
        return rows[done] if done < len(rows) else None

    def chance(self, truck, race):
        """Share of this driver's usual races that would beat the rival."""
        lead = rival_seconds(race) - truck.seconds(race['Distance'])
        lost = TIMES[truck.key]['lost'][self.skill]
        return sum(x < lead for x in lost) / len(lost)

    def pay(self, won, tier, silver, gold=0):
        shifts = {'careful': 75, 'average': 50, 'bad': 20}[self.skill] * tier       # rated shifts and the launch
        self.earn(gold if won else 0, (silver if won else silver // 10) + shifts)
        self.gain_exp(50 * tier if won else 10 * tier)

    def use_fuel(self, amount):
        self.refill()
        while self.fuel < amount:
            wait = max(1, self.next_fuel - self.now)
            self.waited += wait
            self.now += wait
            self.refill()
        if self.fuel >= FUEL['FuelMax'] > self.fuel - amount:
            self.next_fuel = self.now + FUEL['FuelDeltaTime']
        self.fuel -= amount

    def refill(self):
        while self.fuel < FUEL['FuelMax'] and self.next_fuel <= self.now:
            self.fuel += FUEL['FuelDelta']
            self.next_fuel += FUEL['FuelDeltaTime']

    def drive(self, mine, theirs, truck_key, fuel):
        """One race; mine: the perfect time of the player's truck."""
        self.use_fuel(fuel)
        self.now += SECONDS_A_RACE
        lost = TIMES[truck_key]['lost'][self.skill]
        place = self.luck.random() * (len(lost) - 1)
        lead = theirs - mine - (lost[int(place)] + (lost[int(place) + 1] - lost[int(place)]) * (place % 1))
        self.races += 1
        self.close += abs(lead) < CLOSE
        self.wins += lead > 0
        self.wins_today += lead > 0
        self.losses = 0 if lead > 0 else self.losses + 1
        self.stranded |= self.losses >= STRANDED
        return lead > 0

    def career_race(self, kind, truck, race):
        tier = int(race['Tier'][-1])
        weak = self.races in (0, 2)                                     # the tutorial's rivals brake for a beginner
        won = self.drive(truck.seconds(race['Distance']), rival_seconds(race) * (1.12 if weak else 1), truck.key, race['Fuel'])
        self.pay(won, tier, race['Reward'].get('Silver', 0), race['Reward'].get('Gold', 0))
        self.log.append((race['UID'], won))
        if won and kind != 'Series':
            self.won[kind][tier] += 1
            if kind == 'Story' and self.won[kind][tier] == len(RACES[kind][tier]) and tier < 5:
                self.opened[tier + 1] = self.races, self.silver

    def series_race(self):
        """The open series race that pays best for its chances; any own truck below tier 5 may drive in tiers 1 to 4."""
        best = None
        for tier in range(1, self.tier + 1):
            for race in RACES['Series'][tier]:
                if race['StoryLock'] and int(race['StoryLock'][-1]) >= self.won['Story'][tier]:
                    continue
                for truck in self.ready():
                    if (truck.tier == 5) == (tier == 5):
                        worth = (self.chance(truck, race) + .05) * race['Reward']['Silver']
                        if best is None or worth > best[0]:
                            best = worth, truck, race
        return best and best[1:]

    def tutorial(self):
        new = [r for r in SHOP if r['IsForNewUser'] and r['Gold'] <= self.gold]
        self.buy_truck(self.luck.choice(new), True)
        truck = self.trucks[0]
        self.career_race('Series', truck, RACES['Series'][1][0])
        self.career_race('Story', truck, RACES['Story'][1][0])
        if self.gold >= PRICES['NITROUS', 1]['Gold'][0]:
            self.buy_level(truck, 'NITROUS', True)
        self.career_race('Story', truck, self.next_race('Story'))

    def daily_race(self, day):
        key = random.Random(day).choice(FREE_TRUCKS)
        row = ECONOMY['Tutorial'][-1]
        levels = lambda side: {c: row[side + c] for c in COMPONENTS}
        won = self.drive(seconds('player', key, 402, levels('Player')), seconds('rival', key, 402, levels('Opponent')), key, GLOBALS['HighStakesFuel'])
        self.pay(won, self.tier, 0)
        if won:
            [lambda: self.earn(0, 500 * self.tier), lambda: self.give_parts(1, 0), lambda: self.earn(5), lambda: self.earn(0, 1000 * self.tier),
             lambda: self.give_parts(1, 1), lambda: self.earn(20)][day % 6]()

    def tournament(self):
        truck = max(self.ready(self.tier), key=lambda t: t.index())
        mine = seconds('player', truck.key, 402, truck.levels)
        theirs = sorted(quarter_mile(r['Strength'] * truck.index()) + 3 * r['Late'] * .4 for r in RIVALS)
        lost = self.luck.choice(TIMES[truck.key]['lost'][self.skill])
        place = sum(t < mine + lost for t in theirs)
        self.drive(mine, theirs[max(0, min(place, 11))], truck.key, GLOBALS['DailyTournamentFuel'])
        self.pay(False, self.tier, 0)
        prize = next(r['Reward'] for r in PRIZES[self.tier] if place < r['Position'])
        self.earn(prize['Gold'], prize['Silver'])
        for rarity, name in enumerate(('uncommon', 'rare', 'epic')):
            self.give_parts(prize[name], rarity)

    def day(self, day):
        self.now, self.refill_at = max(self.now, day * DAY + 18 * 3600), None
        self.spent_today = self.wins_today = 0
        self.refill()
        first = self.races
        if day == 0:
            self.tutorial()
        reward = START['DailyReward']['List'][day % 7]
        self.earn(reward['Gold'], reward['Silver'])
        self.give_parts(reward['uncommon'], 0)
        self.give_parts(reward['rare'], 1)
        for truck in reward['Trucks']:
            self.trucks.append(Truck(truck['ConfigKey'], truck['Stars']))
            twins = [t for t in self.trucks if t.key == truck['ConfigKey']]
            if len(twins) > 1:                                          # a second one is sold
                self.trucks.remove(twins[-1])
                self.earn(0, TIER[truck['ConfigKey']] * truck['Stars'] * GLOBALS['TruckSellSilverBase'])
        daily = tournament = False
        while self.races - first < RACES_A_DAY:
            if self.now >= self.chest:
                self.chest = self.now + 4 * 3600
                self.earn(0, 100 * self.tier)
                self.give_parts(self.luck.randint(1, 3))
            self.shop()
            fit = self.ready(self.tier)
            if not daily and self.won['Story'][1] >= 2:
                daily = True
                self.daily_race(day)
                continue
            if not tournament and self.won['Story'][1] >= 3 and fit:
                tournament = True
                self.tournament()
                continue
            for kind, courage in (('Story', .5), ('Ladder', .5)):
                race, truck = self.next_race(kind), fit and max(fit, key=lambda t: t.index())
                if race and truck and self.chance(truck, race) >= (courage if self.skill != 'bad' else .3):
                    self.career_race(kind, truck, race)
                    break
            else:
                choice = self.series_race()
                if choice is None:                                      # only while the one truck is on the road
                    wait = min(t.here for t in self.trucks) - self.now
                    self.waited, self.now = self.waited + wait, self.now + wait
                    continue
                self.career_race('Series', *choice)
        # Challenges: play time, login, and most days wins, shifts and a chest; all of them pay once more.
        done = 2 + (self.wins_today >= 3) + (self.spent_today >= 1000 * self.tier)
        self.earn(10 if done == 4 else 0, 300 * self.tier * done)

    def play(self, days):
        for day in range(days):
            self.day(day)
            if self.stranded or len(self.opened) == 5 and self.won['Story'][5] == 9:
                break
        self.days = day + 1
        return self


def idle_share(days=30):
    """What claims alone earn in a month, as a share of what an average player earns by racing."""
    claims = sum(START['DailyReward']['List'][d % 7]['Silver'] for d in range(days)) + days * (2 * 100 + 2 * 300)
    return claims / (days * RACES_A_DAY * ECONOMY['Series'][0]['Reward']['Silver'])


def loops():
    """Ways to make money without racing: selling for more cash than buying."""
    for row in SHOP:
        sale = TIER[row['ConfigKey']] * row['Stars'] * GLOBALS['TruckSellSilverBase']
        if row['Silver'] and sale >= row['Silver']:
            yield f"{row['ConfigKey']} costs {row['Silver']} and sells for {sale}"


def main():
    if '--story' in sys.argv:
        player = Player('average', True, False, 1)
        for day in range(60):
            before = len(player.log)
            player.day(day)
            best = max(player.trucks, key=lambda t: (t.tier, t.index()))
            print(f"day {day + 1:3}  race {player.races:4}  tier {player.tier}  {player.silver:7} cash {player.gold:4} gold  {best.key} {''.join(map(str, best.levels.values()))} index {best.index()}  ",
                  ' '.join(uid + ('+' if won else '-') for uid, won in player.log[before:]))
        return 0
    runs, missed = 12, []
    print(f'{runs} players of each kind, middle values. Races until a tier opens (day), cash at that moment.\n')
    print(f"{'player':12}{'tier 2':>18}{'tier 3':>18}{'tier 4':>18}{'tier 5':>18}{'all won':>9}{'trucks':>8}{'levels':>8}{'won':>6}{'close':>7}{'wait/day':>10}{'dead ends':>11}")
    for name, skill, gold, at_once in PLAYERS:
        players = [Player(skill, gold, at_once, seed).play(300) for seed in range(runs)]
        middle = lambda value: statistics.median(value(p) for p in players)
        cells = []
        for tier in range(2, 6):
            if any(tier not in p.opened for p in players):
                cells.append('never')
                missed.append(f'{name}: somebody never opens tier {tier}')
                continue
            races, cash = middle(lambda p: p.opened[tier][0]), middle(lambda p: p.opened[tier][1])
            cells.append(f'{races:.0f} ({-(-races // RACES_A_DAY):.0f}) {cash / 1000:.0f}k')
            low, high = TARGETS[tier]
            if name == 'average' and not low <= races <= high:
                missed.append(f'average: tier {tier} opens after {races:.0f} races, not {low} to {high}')
        stranded, close = sum(p.stranded for p in players), middle(lambda p: p.close / p.races)
        print(f"{name:12}" + ''.join(f'{c:>18}' for c in cells) + f"{middle(lambda p: p.races):>9.0f}{middle(lambda p: len(p.trucks)):>8.0f}{middle(lambda p: p.upgrades):>8.0f}"
              f"{middle(lambda p: p.wins / p.races):>6.0%}{close:>7.0%}{middle(lambda p: p.waited / p.days / 60):>6.0f} min{stranded:>11}")
        if stranded:
            missed.append(f'{name}: {stranded} dead ends')
        if name == 'average' and not .3 <= close <= .5:
            missed.append(f'average: {close:.0%} close finishes, not 30 to 50 %')
        if middle(lambda p: p.first_upgrade) > 3:
            missed.append(f'{name}: first upgrade after race {middle(lambda p: p.first_upgrade):.0f}')
    missed += loops()
    print(f'\nClaims alone earn {idle_share():.0%} of what the poorest series race earns in the same days; there is no way from cash to gold.')
    print(*(['\nMissed:'] + missed if missed else ['\nAll targets met.']), sep='\n')
    return bool(missed)


if __name__ == '__main__':
    sys.exit(main())
